// The player's settings, and the ways to everything around the game: help, other players, its makers.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class AudioController;
class ModalsController;
} // namespace Core
namespace Engine {
class Text;
class Toggle;
} // namespace Engine
namespace Game::Data {
class BuildInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SettingsModal final : public Engine::Component {
public:
    // What its buttons do. Those that would lead nowhere aren't there.
    void RateUsClick();
    void SelectLanguageClick();
    void DiscordClick();
    void ResetConsent();
    void ShowFaq();

    static void Describe(Engine::Description<SettingsModal>& d);

protected:
    void OnStart() override;

private:
    // A switch, and the line that tells what it does: "settings_music_on", "settings_music_off".
    template <class Preference>
    void Bind(const Engine::Ref<Engine::Toggle>& toggle, const Engine::Ref<Korvane::Localization::LocalizeText>& line,
              const std::string& key, Preference& preference);
    std::string Invitation() const;

    std::string discordURL; // the run's settings may name another one as "chatInvitation"
    Engine::Ref<Engine::Text> versionLabel;
    Engine::Ref<Engine::Toggle> musicToggle, soundToggle;
    Engine::Ref<Korvane::Localization::LocalizeText> musicLine, soundLine;
    Engine::Ref<Engine::SceneObject> noticesRow, helpButton, rateButton, discordButton, consentButton;

    Core::AudioController* audioController = nullptr; // injected
    Data::BuildInfo* buildInfo = nullptr;
    Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
