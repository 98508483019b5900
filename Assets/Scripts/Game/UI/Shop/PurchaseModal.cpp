#include "Game/UI/Shop/PurchaseModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Rewards/IRewardInfo.h"
#include "Game/Controller/Bank/TimeTravelReward.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void PurchaseModal::OnStart() {
    if (rewardLabel) {
        const auto* const timeTravel = dynamic_cast<const Controller::TimeTravelRewardInfo*>(rewardInfo);
        rewardLabel->SetText(timeTravel ? timeTravel->GetGeneratedResult() : rewardInfo->GetTitle());
        std::string amount = rewardLabel->PlainText(); // the image stands for its icon
        rewardLabel->SetText(amount.erase(0, amount.find_first_not_of(' ')));
    }
    for (const Kind& kind : kinds)
        if (kind.reward->Type() == typeid(*rewardInfo)) {
            rewardImage->SetName(kind.icon);
            rewardLine->SetID(kind.line);
        }
    modal->OnHidden.AddListener(this, [this] {
        if (targetProvider)
            targetProvider->HideAllTargets();
    });
}

void PurchaseModal::Kind::Describe(Engine::Description<Kind>& d) {
    d.Authored<&Kind::reward, &Kind::icon, &Kind::line>();
}

void PurchaseModal::Describe(Engine::Description<PurchaseModal>& d) {
    d.Bases<Component>();
    d.Authored<&PurchaseModal::rewardLabel, &PurchaseModal::rewardImage, &PurchaseModal::rewardLine,
               &PurchaseModal::kinds>();
    d.Injected(&PurchaseModal::rewardInfo, &PurchaseModal::targetProvider, &PurchaseModal::modal);
}

} // namespace Game::UI
