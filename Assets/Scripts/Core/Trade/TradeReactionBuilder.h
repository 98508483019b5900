// The outcome of a payment. The trader reports it, the one who pays attaches reactions; whichever comes first.
//
//     trade.Pay(price)->OnSuccess({this, &UpgradeButton::Upgrade}).OnFail({this, &UpgradeButton::ShowBank});
#pragma once

#include "engine/runtime/Callback.h"

#include <optional>

namespace Core {

class TradeReactionBuilder {
public:
    // Only the first report counts.
    void SetResult(bool success);
    // None while the payment is under way.
    std::optional<bool> Result() const { return result; }

    // There is one reaction of each kind: a second one takes the place of the first.
    TradeReactionBuilder& OnResult(const Engine::Callback<void(bool)>& reaction);
    TradeReactionBuilder& OnSuccess(const Engine::Callback<void()>& reaction);
    TradeReactionBuilder& OnFail(const Engine::Callback<void()>& reaction);

private:
    Engine::Callback<void()> onSuccess, onFail;
    Engine::Callback<void(bool)> onResult;
    std::optional<bool> result;
};

} // namespace Core
