// The base of those who give a location what a bonus promises. Each kind of bonus has a controller, registered for it:
//
//     BonusFactory::Register<BankBonus, BankBonusController>();
#pragma once

#include "Core/CoupleFactory.h"
#include "Game/Data/Bonuses/Bonus.h"

namespace Game::Controller {

class IBonusController {
public:
    virtual ~IBonusController() = default;
    virtual Data::Bonus& Info() const = 0;
    // The bonus is over: takes back what it gave.
    virtual void Dispose() = 0;
};

using BonusFactory = Core::CoupleFactory<Data::Bonus, IBonusController>;

// Alone it serves the kinds that others ask about, such as those that lower a price.
template <class TInfo>
class BonusController : public Engine::Trackable, public IBonusController {
public:
    explicit BonusController(TInfo& info) : info(info) {}

    TInfo& Info() const override { return info; }
    void Dispose() override {}

protected:
    // Under this name its effects stand in parameters.
    const std::string& Name() const { return info.Name(); }

private:
    TInfo& info;
};

// What a new controller is told beside its bonus.
struct BonusStartInfo {
    bool isNew = false; // the player has got it just now, in this location
};

} // namespace Game::Controller
