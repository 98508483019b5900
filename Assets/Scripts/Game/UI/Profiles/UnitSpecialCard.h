// One kind of legend: a grey shape until the player has met the first, then a face with a name and what it brings.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Icon;
class Rectangle;
class Sound;
class Text;
} // namespace Engine
namespace Game::Controller {
class UnitsController;
}
namespace Game::Data {
class ParamsInfo;
class UnitInfo;
class UnitsSlot;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

// Two objects in one place, of which the first one is to be seen until the secret is out.
struct Revealable {
    Engine::Ref<Engine::SceneObject> unknown, revealed;

    void Reveal() const;
    static void Describe(Engine::Description<Revealable>& d);
};

class UnitSpecialCard final : public Engine::Component {
public:
    // Does nothing as long as nobody has met one, or when it is done.
    void Reveal();
    // Writes what one of them changes in the location.
    void DisplayEffects();

    // All may be left out but "paramsLabel": "avatar" and "icon", each with its "...Revealable"; "titleLabel",
    // "descriptionLabel"; "incomeLabel", written in the "incomeFormat", whose {words} are translated; "abilityFormat":
    // the text behind the icon of a passive ability; "surprise" and "surpriseSound" for players who see it happen.
    static void Describe(Engine::Description<UnitSpecialCard>& d);

protected:
    void OnStart() override;

private:
    void BeSurprised();
    void FillFace(Engine::Rectangle& face);

    Engine::Ref<Engine::Rectangle> avatar;
    Engine::Ref<Engine::Icon> icon;
    Revealable avatarRevealable, iconRevealable;
    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, descriptionLabel;
    Engine::Ref<Engine::Text> paramsLabel, incomeLabel;
    std::string incomeFormat, abilityFormat;
    Engine::Ref<Engine::SceneObject> surprise;
    Engine::Sound* surpriseSound = nullptr;
    // Injected.
    const Data::ParamsInfo* paramsInfo = nullptr;
    const Data::UnitsSlot* unitsSlot = nullptr;
    Controller::UnitsController* units = nullptr;
    const Data::UnitInfo* info = nullptr;
    Core::AudioController* audio = nullptr; // may be none
    bool isRevealed = false;
};

} // namespace Game::UI
