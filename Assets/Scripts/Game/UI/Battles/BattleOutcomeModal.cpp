#include "Game/UI/Battles/BattleOutcomeModal.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Game/Controller/Battles/GroupsBattleController.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Graphic.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void BattleOutcomeModal::OnCreate() {
    const bool isWon = battle->Outcome().Value() == &battle->Defender();
    const std::string result = isWon ? "win" : "lose";
    int lost = 0;
    for (const auto& [kind, count] : battle->DefendersLost())
        lost += count;

    Say(title, "battle_outcome_title_" + result);
    Say(description, "battle_outcome_desc_" + result);
    if (loses) {
        loses->SetID("battle_outcome_loses_" + result);
        loses->SetArguments(
            {lost, "#" + Core::ToOpaqueHex(isWon ? style->darkPositiveTextColor : style->darkNegativeTextColor)});
    }
    if (titleFrame)
        titleFrame->SetColor(isWon ? titleFrameWinColor : titleFrameLoseColor);
    if (losesFrame)
        losesFrame->SetColor(isWon ? losesFrameWinColor : losesFrameLoseColor);
    Korvane::Helpers::Show(winPicture, isWon);
    Korvane::Helpers::Show(losePicture, !isWon);
}

void BattleOutcomeModal::Describe(Engine::Description<BattleOutcomeModal>& d) {
    d.Bases<Component>();
    d.Authored<&BattleOutcomeModal::title, &BattleOutcomeModal::description, &BattleOutcomeModal::loses,
               &BattleOutcomeModal::titleFrame, &BattleOutcomeModal::losesFrame,
               &BattleOutcomeModal::titleFrameWinColor, &BattleOutcomeModal::titleFrameLoseColor,
               &BattleOutcomeModal::losesFrameWinColor, &BattleOutcomeModal::losesFrameLoseColor,
               &BattleOutcomeModal::winPicture, &BattleOutcomeModal::losePicture>();
    d.Injected(&BattleOutcomeModal::battle, &BattleOutcomeModal::style);
}

} // namespace Game::UI
