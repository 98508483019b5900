// What quests count besides modules: films, money, days, talents, units.
#include "Core/Ads/AdsController.h"
#include "Core/Analytics/AnalyticsController.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Quests/JoinedNames.h"
#include "Game/Controller/Quests/ModuleEntities.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Research/ResearchRecord.h"
#include "Game/Data/Research/TalentResearchInfo.h"

namespace Game::Controller {

using namespace Data;
using Korvane::Localization::Localizator::Get;

std::vector<std::string> IEntity::LocalizationArguments() const {
    return {Subject(), goal.FormatValue(goal.Value()), goal.FormatValue(goal.AggregatorNumber()),
            goal.FormatValue(value)};
}

void IEntity::Set(double next) {
    if (next == value)
        return;
    value = next;
    OnChanged(value);
}

void IEntity::WaitFor(ResearchController& research) {
    const auto update = [this, &research] { isLeftToTime.Set(research.IsAnyResearching()); };
    research.OnResearchStart.AddListener(this, update);
    research.OnResearchEnd.AddListener(this, update);
    update();
}

namespace {

// Whoever needs no films any more has watched enough.
class AdsEntity final : public IEntity {
public:
    AdsEntity(AdsEntityInfo& info, ParamGoalInfo& goal, Core::AnalyticsController& analytics, Core::AdsController& ads,
              BonusesController& bonuses)
        : IEntity(goal), info(info), ads(ads),
          count(analytics.Slot().numbers.GetOrAdd(analytics.Info().GetPropAds(info.Type()))), initialValue(*count) {
        count->Watch(this, &AdsEntity::Update);
        bonuses.OnActivated.AddListener(this, [this] { Update(value); });
    }
    double InitialValue() const override { return initialValue; }

private:
    std::string Subject() const override { return Get(std::string(Engine::EnumName(info.Type()))); }
    void Update(double seen) { Set(ads.IsRewardedVideoBypass() ? initialValue + Goal().Value() : seen); }

    const AdsEntityInfo& info;
    const Core::AdsController& ads;
    std::shared_ptr<Korvane::Helpers::ReactiveValue<double>> count;
    double initialValue;
};

class CurrencyEntity final : public IEntity {
public:
    CurrencyEntity(CurrencyEntityInfo& info, ParamGoalInfo& goal, Core::AnalyticsController& analytics,
                   LocationController& location)
        : IEntity(goal), info(info) {
        const std::string currency =
            goal.ParamId() ? location.Id().Name() + "_" + goal.ParamId()->Name() : info.Currency();
        spent = analytics.Slot().numbers.GetOrAdd(analytics.Info().GetPropMoneySpend(currency));
        spent->Watch(this, &CurrencyEntity::Set);
    }

private:
    std::string Subject() const override { return Get(info.Currency()); }

    const CurrencyEntityInfo& info;
    std::shared_ptr<Korvane::Helpers::ReactiveValue<double>> spent;
};

class LoginEntity final : public IEntity {
public:
    LoginEntity(ParamGoalInfo& goal, Core::AnalyticsController& analytics) : IEntity(goal) {
        analytics.Slot().sessionsCount.Watch(this, &LoginEntity::Set);
    }
    // The session in which the quest comes counts.
    double InitialValue() const override { return value - 1; }

private:
    std::string Subject() const override { return "login"; }
};

class TalentsEntity final : public IEntity {
public:
    TalentsEntity(ParamGoalInfo& goal, LocationController& location, ResearchController& research,
                  ResearchRecord& saved)
        : IEntity(goal), location(location), research(research), saved(saved) {
        research.OnResearchEnd.AddListener(this, [this] { Update(); });
        Update();
        WaitFor(research);
    }
    bool Any() const override {
        double open = -value;
        const auto talents = research.Info().GetGroup(location.Id(), ResearchGroups::Talents());
        for (const auto& info : talents)
            if (const auto* const talent = dynamic_cast<const TalentResearchInfo*>(info.get()))
                open += double(talent->Grades().size());
        return !talents.empty() && Goal().Value() <= open;
    }

private:
    std::string Subject() const override { return "talents"; }
    void Update() {
        int levels = 0;
        for (const auto& [name, level] : saved.Researches())
            if (TalentIds::TryGet(name))
                levels += *level;
        Set(levels);
    }

    const LocationController& location;
    const ResearchController& research;
    const ResearchRecord& saved;
};

class UnitsEntity final : public IEntity {
public:
    UnitsEntity(UnitsEntityInfo& info, ParamGoalInfo& goal, IParamsContainer& params) : IEntity(goal), info(info) {
        if (IParam* const param = params.TryGetParam(goal.ParamId()))
            param->Watch(this, &UnitsEntity::Set);
        // Nobody can be sent home.
        const auto countsExits = [&](const UnitsGroup* group) { return group->exitsCountParam == goal.ParamId(); };
        isLeftToTime.Set(std::ranges::any_of(info.UnitsGroups(), countsExits));
    }

private:
    std::string Subject() const override { return JoinedNames(info.UnitsGroups()); }

    const UnitsEntityInfo& info;
};

} // namespace

void RegisterQuests() {
    EntityFactory::Register<AdsEntityInfo, AdsEntity>();
    EntityFactory::Register<CurrencyEntityInfo, CurrencyEntity>();
    EntityFactory::Register<LoginEntityInfo, LoginEntity>();
    EntityFactory::Register<ModuleEntityInfo, ModuleEntity>();
    EntityFactory::Register<ModuleEntityResearchInfo, ModuleResearchEntity>();
    EntityFactory::Register<TalentsEntityInfo, TalentsEntity>();
    EntityFactory::Register<UnitsEntityInfo, UnitsEntity>();
}

} // namespace Game::Controller
