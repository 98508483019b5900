#include "Game/UI/Arena/ArenaButton.h"

#include "Core/UI/Effects/Gradient.h"
#include "Game/Data/Arena/FightingArenaInfo.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void ArenaButton::OnStart() {
    modeText->SetID(modeId->ToLocalizationId());
}

void ArenaButton::SetState(const Data::ArenaButtonColor& colors) {
    shadow->SetColor(colors.ShadowColor());
    gradient->SetColors(colors.Gradient());
}

void ArenaButton::SetGrey(bool isGrey) {
    icon->grey = isGrey ? 1 : 0;
}

void ArenaButton::Describe(Engine::Description<ArenaButton>& d) {
    d.Bases<Component>();
    d.Authored<&ArenaButton::modeId, &ArenaButton::button, &ArenaButton::shadow, &ArenaButton::gradient,
               &ArenaButton::icon, &ArenaButton::modeText>();
}

} // namespace Game::UI
