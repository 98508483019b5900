// What the window of the talents says below the tree: about the talent that was tapped, how long its next level takes,
// and how far the one is that is being learnt.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Fill;
class Icon;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Data {
class TalentId;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class TalentDescriptionUI final : public Engine::Component {
public:
    void SetInfo(const std::string& iconName, const Data::TalentId& talent, const std::string& gain,
                 const std::string& levels, float grey, float levelShare);
    void SetActiveProgress(bool isActive) { progress->SetActive(isActive); }
    // The key of the talent that is being learnt.
    void SetLable(const std::string& key);
    void UpdateProgress(Engine::TimeSpan remaining, float done);

    static void Describe(Engine::Description<TalentDescriptionUI>& d);

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> label, description, paramLabel, sliderLabel;
    Engine::Ref<Engine::Text> level, remainingTime;
    Engine::Ref<Engine::SceneObject> progress;
    Engine::Ref<Engine::Fill> progressSlider, levelFill;
};

class TalentTimeUI final : public Engine::Component {
public:
    void SetInfo(const std::string& time);

    static void Describe(Engine::Description<TalentTimeUI>& d);

private:
    Engine::Ref<Engine::Text> researchTime;
};

} // namespace Game::UI
