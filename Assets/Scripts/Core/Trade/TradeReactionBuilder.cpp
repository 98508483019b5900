/*
 * Remembers the outcome of a payment, so that a reaction runs whether it is attached before the
 * report or after it.
 */
#include "Core/Trade/TradeReactionBuilder.h"

namespace Core {

void TradeReactionBuilder::SetResult(bool success) {
    if (result)
        return;
    // Stored before the reactions run, so a second report from inside one of them is ignored.
    result = success;
    (success ? onSuccess : onFail)();
    onResult(success);
}

TradeReactionBuilder& TradeReactionBuilder::OnResult(const Engine::Callback<void(bool)>& reaction) {
    onResult = reaction;
    if (result)
        onResult(*result);
    return *this;
}
TradeReactionBuilder& TradeReactionBuilder::OnSuccess(const Engine::Callback<void()>& reaction) {
    onSuccess = reaction;
    // An outcome still unknown equals neither true nor false, so nothing runs yet.
    if (result == true)
        onSuccess();
    return *this;
}
TradeReactionBuilder& TradeReactionBuilder::OnFail(const Engine::Callback<void()>& reaction) {
    onFail = reaction;
    if (result == false)
        onFail();
    return *this;
}

} // namespace Core
