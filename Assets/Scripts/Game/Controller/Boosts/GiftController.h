// Now and then a location is left a gift: soft money, worth so many hours of its income. The player asks for it, then
// takes or declines it. All locations wait for their next one together, and from the start of the game anew.
#pragma once

#include "Core/Random/Randomizer.h"
#include "Core/Trade/IMoney.h"
#include "Game/Data/Boosts/GiftsInfo.h"
#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TimeController;
class TradeController;
} // namespace Core

namespace Game::Controller {

class IParamsContainer;
class ParamAccumulator;

enum class GiftState {
    Pending = 0,
    Available = 1,
    Requested = 2, // the player looks at it
};

struct Gift {
    Core::Money money; // none while nobody knows what it is worth
    GiftState state = GiftState::Pending;

    Gift WithState(GiftState newState) const { return {money, newState}; }
    bool operator==(const Gift&) const = default;
};

class GiftController final : public Engine::Trackable {
public:
    GiftController(const Data::GiftsInfo& info, Core::TimeController& time, Core::TradeController& trade,
                   IParamsContainer& params);

    Korvane::Helpers::IReadOnlyReactive<Controller::Gift>& Gift() { return gift; }
    Engine::Event<Controller::Gift> OnTakeGift;

    // Does nothing while there is no gift.
    void Request();
    void Decline();
    // Pays it. The gift stays as it is until it is declined or the next one comes.
    void Apply();

    // While it is off, no further gift comes.
    void Activate(bool isActive);
    void SetBonusRate(float rate) { bonusRate = rate; }

private:
    static constexpr const char* TimerId = "GiftController";

    Engine::Task<> ResetTimer();
    void OnExpire();
    void UpdateGift(bool isAvailable);

    const Data::GiftsInfo& infos;
    Core::TimeController& time;
    Core::TradeController& trade;
    IParamsContainer& params;
    ParamAccumulator* moneySoftGenerator = nullptr; // none where no money is earned
    Core::Randomizer<Data::GiftInfo> randomizer;
    const Data::GiftInfo* info = nullptr; // of the present gift
    Korvane::Helpers::ReactiveValue<Controller::Gift> gift;
    float bonusRate = 1;
};

} // namespace Game::Controller
