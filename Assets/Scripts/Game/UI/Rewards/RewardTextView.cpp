/*
 * Writes an amount in the format of soft money behind an authored prefix for its sign, or as a
 * plain number if that parameter isn't known.
 */
#include "Game/UI/Rewards/RewardTextView.h"

#include "Game/Data/Params/ParamsInfo.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Numbers.h"

namespace Game::UI {

void RewardTextView::SetReward(double amount) {
    const Data::ParamInfo* const money = paramsInfo->TryGet(Data::ParamIds::MoneySoft());
    // Zero takes the positive prefix. The plain number gets neither.
    infoText->SetText(money ? (amount >= 0 ? positivePrefix : negativePrefix) + money->FormatValue(amount)
                            : Engine::FormatNumber(amount));
}

void RewardTextView::Describe(Engine::Description<RewardTextView>& d) {
    d.Bases<Component>();
    d.Authored<&RewardTextView::infoText, &RewardTextView::positivePrefix, &RewardTextView::negativePrefix>();
    d.Injected(&RewardTextView::paramsInfo);
}

} // namespace Game::UI
