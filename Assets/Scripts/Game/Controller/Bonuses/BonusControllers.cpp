// What each kind of bonus does in a location.
#include "Core/Ads/AdsController.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Bonuses/BonusRewardController.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitIncomesController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Bonuses/BonusKinds.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"

namespace Game::Controller {
namespace {

using namespace Data;

class BankBonusController final : public BonusController<BankBonus> {
public:
    BankBonusController(BankBonus& info, BankController& bank) : BonusController(info), bank(bank) {
        bank.AddBankDuration(Name(), info.Duration());
    }
    void Dispose() override { bank.RemoveBankDuration(Name()); }

private:
    BankController& bank;
};

// Everything that takes time when the player comes to the location takes less of it.
class BuildDurationBonusController final : public BonusController<BuildDurationBonus> {
public:
    BuildDurationBonusController(BuildDurationBonus& info, LocationController& location)
        : BonusController(info), location(location) {
        location.OnActivated.AddListener(this, &BuildDurationBonusController::Begin, location.IsActive());
    }
    void Dispose() override {
        for (ParamAccumulator* const duration : Durations())
            duration->RemoveEffect(Name(), Info().Effect());
    }

private:
    void Begin(bool isActive) {
        if (!isActive)
            return;
        location.OnActivated.RemoveListener(this, &BuildDurationBonusController::Begin);
        for (ParamAccumulator* const duration : Durations())
            duration->AddEffect(Name(), Info().Effect());
    }
    std::vector<ParamAccumulator*> Durations() const {
        std::vector<ParamAccumulator*> durations;
        for (const ModuleController* const module : location.Modules())
            if (auto* const duration = module->TryGetParam<ParamAccumulator>(ParamIds::UpgradeDuration());
                duration && *duration > 0)
                durations.push_back(duration);
        return durations;
    }

    LocationController& location;
};

class GiftIncomeBonusController final : public BonusController<GiftIncomeBonus> {
public:
    GiftIncomeBonusController(GiftIncomeBonus& info, GiftController& gift) : BonusController(info), gift(gift) {
        gift.SetBonusRate(1 + info.Rate());
    }
    void Dispose() override { gift.SetBonusRate(1); }

private:
    GiftController& gift;
};

// Reaches the units of a group when the player comes to the location, and then whoever joins them.
template <class TInfo, auto AddEffect, auto RemoveEffect>
class UnitsBonusController final : public BonusController<TInfo> {
public:
    UnitsBonusController(TInfo& info, LocationController& location, UnitsController& units)
        : BonusController<TInfo>(info), location(location), units(units) {
        location.OnActivated.AddListener(this, &UnitsBonusController::Begin, location.IsActive());
    }
    void Dispose() override { ForPersisted(RemoveEffect); }

private:
    void Begin(bool isActive) {
        if (!isActive)
            return;
        location.OnActivated.RemoveListener(this, &UnitsBonusController::Begin);
        ForPersisted(AddEffect);
        units.OnUnitAdded.AddListener(this, &UnitsBonusController::OnUnitAdded);
    }
    void OnUnitAdded(UnitController* unit) {
        if (unit->Info().IsWithin(this->Info().UnitsGroup()))
            (unit->*AddEffect)(this->Name(), this->Info().Effect());
    }
    void ForPersisted(decltype(AddEffect) change) {
        for (UnitController* const unit : units.Get(&this->Info().UnitsGroup()))
            if (units.IsPersisted(*unit))
                (unit->*change)(this->Name(), this->Info().Effect());
    }

    LocationController& location;
    UnitsController& units;
};
using GuestExitExtraBonusController = UnitsBonusController<GuestExitExtraBonus, &UnitController::AddGeneratorEffect,
                                                           &UnitController::RemoveGeneratorEffect>;
using StaffSpeedBonusController =
    UnitsBonusController<StaffSpeedBonus, &UnitController::AddEffect, &UnitController::RemoveEffect>;

class GuestExitIncomeBonusController final : public BonusController<GuestExitIncomeBonus> {
public:
    GuestExitIncomeBonusController(GuestExitIncomeBonus& info, UnitIncomesController& incomes)
        : BonusController(info), incomes(incomes) {
        incomes.AddExitRate(info.Effect());
    }
    void Dispose() override { incomes.RemoveExitRate(Info().Effect()); }

private:
    UnitIncomesController& incomes;
};

class IncomeBonusController final : public BonusController<IncomeBonus> {
public:
    IncomeBonusController(IncomeBonus& info, IParamsContainer& params) : BonusController(info), params(params) {
        const ParamInfo* const money = params.ParamsInfo().TryGet(ParamIds::MoneySoft());
        effect = {money ? money->TryGet(LinkedParamPurpose::Generator) : nullptr, true, info.Rate()};
        if (effect.param)
            params.AddEffect(Name(), effect);
    }
    void Dispose() override {
        if (effect.param)
            params.RemoveEffect(Name(), effect);
    }

private:
    IParamsContainer& params;
    ParamEffect effect;
};

class MoneyBonusController final : public BonusController<MoneyBonus> {
public:
    MoneyBonusController(MoneyBonus& info, const BonusStartInfo& start, Core::TradeController& trade,
                         Engine::Scope& scope)
        : BonusController(info) {
        info.Money()->Inject(scope);
        const std::string money = info.Money()->Formatted();
        Engine::Log::Info((start.isNew ? "Money bonus delivering [" : "Money bonus is old, skipping [") + money + "]");
        if (start.isNew)
            trade.Earn(info.Money());
    }
};

// All needs run low more slowly.
class NecessitiesGeneratorBonusController final : public BonusController<NecessitiesGeneratorBonus> {
public:
    NecessitiesGeneratorBonusController(NecessitiesGeneratorBonus& info, NecessitiesController& necessities)
        : BonusController(info), necessities(necessities) {
        for (ParamId* const id : necessities.NecessityParamIds())
            effects.push_back({id, true, -info.Rate()});
        for (const ParamEffect& effect : effects)
            necessities.AddEffect(Name(), effect);
    }
    void Dispose() override {
        for (const ParamEffect& effect : effects)
            necessities.RemoveEffect(Name(), effect);
    }

private:
    NecessitiesController& necessities;
    std::vector<ParamEffect> effects;
};

class NecessityGeneratorBonusController final : public BonusController<NecessityGeneratorBonus> {
public:
    NecessityGeneratorBonusController(NecessityGeneratorBonus& info, NecessitiesController& necessities)
        : BonusController(info), necessities(necessities) {
        necessities.AddEffect(Name(), info.Effect());
    }
    void Dispose() override { necessities.RemoveEffect(Name(), Info().Effect()); }

private:
    NecessitiesController& necessities;
};

class RemoveAdsBonusController final : public BonusController<RemoveAdsBonus> {
public:
    RemoveAdsBonusController(RemoveAdsBonus& info, Core::AdsController& ads) : BonusController(info), ads(ads) {
        ads.IsRewardedVideoBypass().Set(true);
    }
    void Dispose() override { ads.IsRewardedVideoBypass().Set(false); }

private:
    Core::AdsController& ads;
};

class ResearchSpeedBonusController final : public BonusController<ResearchSpeedBonus> {
public:
    ResearchSpeedBonusController(ResearchSpeedBonus& info, IParamsContainer& params)
        : BonusController(info), params(params) {
        params.AddEffect(Name(), info.Effect());
    }
    void Dispose() override { params.RemoveEffect(Name(), Info().Effect()); }

private:
    IParamsContainer& params;
};

// Waits until the location knows its modules, which hold the capacity.
class StaffCapacityBonusController final : public BonusController<StaffCapacityBonus> {
public:
    StaffCapacityBonusController(StaffCapacityBonus& info, LocationController& location, IParamsContainer& params)
        : BonusController(info), params(params) {
        if (location.IsRegistrationFinished())
            Begin();
        else
            location.OnRegistrationFinished.AddListenerOnce(this, &StaffCapacityBonusController::Begin);
    }
    void Dispose() override {
        if (isInForce)
            params.RemoveEffect(Name(), Info().Effect());
    }

private:
    void Begin() {
        isInForce = true;
        params.AddEffect(Name(), Info().Effect());
    }

    IParamsContainer& params;
    bool isInForce = false;
};

// What they promise is up to those who show prices.
template <class... TBonuses>
void RegisterPassive() {
    (BonusFactory::Register<TBonuses, BonusController<TBonuses>>(), ...);
}

} // namespace

void RegisterBonuses() {
    BonusFactory::Register<BankBonus, BankBonusController>();
    BonusFactory::Register<BuildDurationBonus, BuildDurationBonusController>();
    BonusFactory::Register<GiftIncomeBonus, GiftIncomeBonusController>();
    BonusFactory::Register<GuestExitExtraBonus, GuestExitExtraBonusController>();
    BonusFactory::Register<GuestExitIncomeBonus, GuestExitIncomeBonusController>();
    BonusFactory::Register<IncomeBonus, IncomeBonusController>();
    BonusFactory::Register<MoneyBonus, MoneyBonusController>();
    BonusFactory::Register<NecessitiesGeneratorBonus, NecessitiesGeneratorBonusController>();
    BonusFactory::Register<NecessityGeneratorBonus, NecessityGeneratorBonusController>();
    BonusFactory::Register<RemoveAdsBonus, RemoveAdsBonusController>();
    BonusFactory::Register<ResearchSpeedBonus, ResearchSpeedBonusController>();
    BonusFactory::Register<StaffCapacityBonus, StaffCapacityBonusController>();
    BonusFactory::Register<StaffSpeedBonus, StaffSpeedBonusController>();
    RegisterPassive<ConstructionPriceBonus, StaffPriceBonus, UpgradePriceBonus>();
    Core::RewardFactory::Register<BonusRewardInfo, BonusRewardController>();
}

} // namespace Game::Controller
