// Takes what some of the player's bonuses save off every price that is put on the button beside it. What is free stays
// free.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/scene/Component.h"

namespace Core {
class TradeButton;
}
namespace Game::Controller {
class BonusesController;
}

namespace Game::Data {
class Bonus;
}

namespace Game::UI {

class PriceBonusUI : public Engine::Component {
public:
    static void Describe(Engine::Description<PriceBonusUI>& d);

protected:
    void OnStart() override;
    // How much cheaper it makes things: 0.1 for a tenth. Nothing when it is of another kind.
    virtual double SavingOf(const Data::Bonus& bonus) const = 0;

private:
    double Saving() const;
    void OnMoneyChanged(const Core::Money& money);
    void UpdatePrice();

    std::vector<Data::Bonus*> targetBonuses;
    Controller::BonusesController* bonuses = nullptr; // injected
    Core::TradeButton* button = nullptr;
    Core::Money price;
    std::shared_ptr<Core::IMoney> lowered;
};

// For the upgrades of modules, for building them, and for hiring staff.
class UpgradePriceBonusUI final : public PriceBonusUI {
public:
    static void Describe(Engine::Description<UpgradePriceBonusUI>& d) { d.Bases<PriceBonusUI>(); }

private:
    double SavingOf(const Data::Bonus& bonus) const override;
};
class ConstructionPriceBonusUI final : public PriceBonusUI {
public:
    static void Describe(Engine::Description<ConstructionPriceBonusUI>& d) { d.Bases<PriceBonusUI>(); }

private:
    double SavingOf(const Data::Bonus& bonus) const override;
};
class StaffPriceBonusUI final : public PriceBonusUI {
public:
    static void Describe(Engine::Description<StaffPriceBonusUI>& d) { d.Bases<PriceBonusUI>(); }

private:
    double SavingOf(const Data::Bonus& bonus) const override;
};

} // namespace Game::UI
