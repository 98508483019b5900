#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "Game/Controller/Modules/ModuleForecast.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Params/ParamTrader.h"

#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/MoneyKinds.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/RegisterClasses.h"
#include "engine/runtime/Scope.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

constexpr char ModulesTable[] = "location\tmodule\tbefore\t\tgrading\t\t\t\tafter\n"
                                "\t\tUpgradeDuration\tGuestsCapacity\tMoneySoft_cost\tMerge_"
                                "cost\tMoneyGeneration\tGuestsCapacity\tMoneyGeneration\n"
                                "City\tRoot\t\t2\n"
                                "City\tRooms\t\t\t100\t\t5\t4\n"
                                "\t\t30\t\t400\t7\t12.3\t6\n"
                                "City\tBed\t\t\t\t\t0.1\t\t\n"
                                "\t\t\t\t10\t\t0.7\t\t\n"
                                "City\tSector\t\t\t\t\t\t\t3\n";

constexpr char LocationsTable[] =
    "location\tmoneyInitial\tbaseIncome\tguestsPeriodSec\tgroupMin\tgroupMax\tpricesMultiplier\trequire\tnote\tlisted\n"
    "\t\t\t\t\t\t\tGuestsExits\n"
    "City\t500\t10\t120\t1\t2\t1\t0\t\ttrue\n";

// One location without a scene.
struct Place {
    explicit Place(const Engine::Json& saved = Engine::Json::Object())
        : slot(Load(saved)), root(Engine::Make<RootModuleController>(*modules, *params, *row->id, *slot)),
          location(Engine::Make<LocationController>(row, *slot, *time, *params, *locations, *modules, *root)) {
        rooms = &location->Register({Module("Rooms"), 0}, nullptr, {Data::ParamIds::UpgradeDuration()});
        bed = &location->Register({Module("Bed"), 0}, rooms, {});
        sector = &location->Register({Module("Sector"), 0}, nullptr, {});
        root->PostInit();
        for (ModuleController* const module : location->Modules())
            module->PostInit();
        location->FinishRegistration();
    }

    static std::shared_ptr<Data::LocationSlot> Load(const Engine::Json& saved) {
        auto slot = Engine::Make<Data::LocationSlot>();
        Engine::FromJson(*slot, saved);
        slot->SetTimeSlot(Engine::Make<Data::LocationTimeSlot>());
        return slot;
    }
    static Data::ModuleId* Module(std::string_view name) { return Data::ModuleIds::TryGet(name); }
    static Data::ParamId* Param(std::string_view name) { return Data::ParamIds::TryGet(name); }
    IParam& operator[](std::string_view name) const { return *root->TryGetParam(Param(name)); }

    std::shared_ptr<Data::ParamsInfo> params = Engine::Assets::Load<Data::ParamsInfo>("Infos/ParamsInfo");
    std::shared_ptr<Data::ModulesInfo> modules = Engine::Assets::Load<Data::ModulesInfo>("Infos/ModulesInfo");
    std::shared_ptr<Data::LocationsInfo> locations = Engine::Assets::Load<Data::LocationsInfo>("Infos/LocationsInfo");
    Data::LocationsInfo::Row row = locations->All().front();
    Core::TimeInfo timeInfo;
    std::shared_ptr<Core::TimeSlot> gameTimeSlot = Engine::Make<Core::TimeSlot>();
    std::shared_ptr<Core::TimeController> time = Engine::Make<Core::TimeController>(timeInfo, *gameTimeSlot);
    std::shared_ptr<Data::LocationSlot> slot;
    std::shared_ptr<RootModuleController> root;
    std::shared_ptr<LocationController> location;
    ModuleController *rooms, *bed, *sector;
};

class Modules : public testing::Test {
protected:
    Modules() {
        content.Write("Tables/modules.tsv", ModulesTable);
        content.Write("Tables/locations.tsv", LocationsTable);
        Data::RegisterClasses();
    }

    ContentFolder content;
    Engine::Program program{{.contentFolders = {content.Path(), ProjectPath("Assets")}}};
};

} // namespace

TEST_F(Modules, TellWhatAnUpgradeChanges) {
    Place place;
    using Line = std::tuple<std::string, double, double>;
    const auto preview = [&](int level) {
        std::vector<Line> lines;
        for (const auto& [param, now, next, isMultiplier] : Preview(*place.rooms, level))
            lines.emplace_back(param->Name(), now, next);
        return lines;
    };
    EXPECT_THAT(preview(0), UnorderedElementsAre(Line("MoneySoft", -100, -100), Line("MoneyGeneration", 5, 5),
                                                 Line("GuestsCapacity", 4, 4)));
    EXPECT_THAT(preview(1), UnorderedElementsAre(Line("MoneySoft", -100, -400), Line("MoneyGeneration", 5, 12.3),
                                                 Line("GuestsCapacity", 4, 6)));
    EXPECT_THAT(preview(2), UnorderedElementsAre(Line("MoneySoft", -400, -400), Line("Merge", -7, -7),
                                                 Line("MoneyGeneration", 12.3, 12.3), Line("GuestsCapacity", 6, 6)));

    // With the bed that stands in them.
    Data::ParamId& generation = *Place::Param("MoneyGeneration");
    EXPECT_EQ(PreviewWhole(*place.rooms, generation, place.bed).now, 0);
    place.rooms->Upgrade();
    EXPECT_DOUBLE_EQ(PreviewWhole(*place.rooms, generation, place.bed).now, 5.1);
    EXPECT_DOUBLE_EQ(PreviewWhole(*place.rooms, generation, place.bed).next, 5.7);
    EXPECT_DOUBLE_EQ(PreviewWhole(*place.rooms, generation, nullptr).next, 5.1);
}

TEST_F(Modules, ContributeByTheirLevelOnceTheyAreOwned) {
    Place place;
    EXPECT_EQ(place["GuestsCapacity"], 2);
    EXPECT_EQ(place["MoneySoft"], 500);
    // The bed stands there from the start, but its rooms aren't built.
    EXPECT_EQ(place.rooms->Level(), 0);
    EXPECT_EQ(place.bed->Level(), 1);
    EXPECT_FALSE(place.bed->IsOwned());
    EXPECT_EQ(place["MoneyGeneration"], 10 + 3);

    place.rooms->Upgrade();
    EXPECT_TRUE(place.bed->IsOwned());
    EXPECT_EQ(place["MoneyGeneration"], 10 + 3 + 5 + 0.1);
    EXPECT_EQ(place["GuestsCapacity"], 2 + 4);
    place.bed->Upgrade();
    EXPECT_EQ(place["MoneyGeneration"], 10 + 3 + 5 + 0.7);

    // Those below keep contributing when the rooms are lost.
    place.rooms->Reset();
    EXPECT_EQ(place["MoneyGeneration"], 10 + 3 + 0.7);
    EXPECT_EQ(place["GuestsCapacity"], 2);
    EXPECT_TRUE(place.bed->IsOwned());
}

TEST_F(Modules, TakeTimeToGrow) {
    Place place;
    place.rooms->Upgrade();
    place.rooms->Upgrade();
    EXPECT_TRUE(place.rooms->IsUpgrading());
    EXPECT_EQ(place.rooms->Level(), 1);
    EXPECT_EQ(place.rooms->UpgradeDurationRemain(), 30);
    EXPECT_EQ(place["GuestsCapacity"], 2 + 6);
    place.rooms->UpgradeDurationRemain().Set(12.5f);

    Place again(Engine::ToJson(*place.slot));
    EXPECT_EQ(again.rooms->UpgradeDurationRemain(), 12.5f);
    EXPECT_EQ(again["GuestsCapacity"], 2 + 6);
    EXPECT_EQ(again["MoneyGeneration"], place["MoneyGeneration"].Value());

    bool wasUpgrading = false;
    again.rooms->Level().OnChanged.AddListener(&program.Part<Engine::Trackable>(),
                                               [&] { wasUpgrading = again.rooms->IsUpgrading(); });
    again.rooms->UpgradeDurationRemain().Set(0.0001f);
    EXPECT_TRUE(wasUpgrading);
    EXPECT_EQ(again.rooms->Level(), 2);
    EXPECT_EQ(again.slot->moduleUpgradeDurationRemain.Count(), 0);
    EXPECT_DOUBLE_EQ(again["MoneyGeneration"], 10 + 3 + 12.3 + 0.1);
    again.rooms->FinishUpgrade();
    EXPECT_EQ(again.rooms->Level(), 2);
    EXPECT_FALSE(again.rooms->IsNextGradeAvailable());
}

TEST_F(Modules, AreTheSameAfterARestart) {
    Place place;
    place.rooms->Upgrade();
    place.rooms->Upgrade();
    place.rooms->FinishUpgrade();
    place.bed->Upgrade();
    place["MoneySoft"].Set(0.1 + 0.2);
    auto* const specialization = Data::SpecializationIds::All().back();
    place.bed->specialization.Set(specialization);

    const Engine::Json saved = Engine::ToJson(*place.slot);
    Place again(saved);
    EXPECT_EQ(again["MoneySoft"], 0.1 + 0.2);
    EXPECT_EQ(again.rooms->Level(), 2);
    EXPECT_EQ(again.bed->specialization, specialization);
    for (const auto& [id, param] : place.root->Params())
        EXPECT_EQ(again.root->TryGetParam(id)->Value(), param->Value()) << id->Name();
    EXPECT_EQ(Engine::ToJson(*again.slot).Dump(), saved.Dump());

    place["MoneySoft"].Set(-5);
    EXPECT_EQ(Place(Engine::ToJson(*place.slot))["MoneySoft"], 0) << "nobody can have that";
}

TEST_F(Modules, HaveAPriceAndNeedRoom) {
    Place place;
    EXPECT_EQ(place.rooms->TryGetPrice()->Amount(), 100);
    const auto price = std::dynamic_pointer_cast<Core::MoneyComplex>(place.rooms->TryGetPrice(2));
    ASSERT_TRUE(price);
    ASSERT_EQ(price->Content().size(), 2u);
    EXPECT_EQ(price->Content()[1]->Amount(), 7);
    EXPECT_FALSE(place.rooms->TryGetPrice(0));
    EXPECT_FALSE(place.rooms->TryGetPrice(3));
    EXPECT_FALSE(place.bed->TryGetPrice(1));

    EXPECT_THAT(place.rooms->GetNextGradeFailures(), ElementsAre(Place::Param("GuestsCapacity")));
    place.root->TryAddParam(Place::Param("GuestsCapacityMax"), 6);
    EXPECT_THAT(place.rooms->GetNextGradeFailures(), ElementsAre());
    place.rooms->Upgrade();
    // What the rooms give already gives way to the next grade: 2 + 6 instead of 2 + 4.
    EXPECT_THAT(place.rooms->GetNextGradeFailures(), ElementsAre(Place::Param("GuestsCapacity")));
    place["GuestsCapacityMax"].Set(8);
    EXPECT_THAT(place.rooms->GetNextGradeFailures(), ElementsAre());
}

TEST_F(Modules, FormATree) {
    Place place;
    EXPECT_THAT(place.root->EnumerateDescending(false), ElementsAre(place.rooms, place.sector, place.bed));
    EXPECT_THAT(place.bed->EnumerateAscending(true), ElementsAre(place.bed, place.rooms, place.root.get()));
    EXPECT_TRUE(place.root->Contains(*place.bed));
    EXPECT_FALSE(place.sector->Contains(*place.bed));

    EXPECT_EQ(&place.location->Register({Place::Module("Bed"), 0}, nullptr, {}), place.bed);
    ModuleController& second = place.location->Register({Place::Module("Bed"), 2}, place.rooms, {});
    EXPECT_EQ(second.SubmoduleIndex(), 1);
    EXPECT_FALSE(place.location->TryGet({Place::Module("Bed"), 1}));
    EXPECT_FALSE(place.location->TryGet({Place::Module("Bed"), 3}));
    EXPECT_THAT(place.location->Get(Place::Module("Bed")), ElementsAre(place.bed, &second));
}

TEST_F(Modules, OfOneKindShareTheirDecor) {
    Place place;
    ModuleDecoratorController& one = place.location->RegisterDecorator({Place::Module("Bed"), 0});
    ModuleDecoratorController& other = place.location->RegisterDecorator({Place::Module("Bed"), 1});
    EXPECT_EQ(one.DecorName().Value(), "Default");
    one.Upgrade("Royal");
    EXPECT_EQ(other.DecorName().Value(), "Royal");
    EXPECT_EQ(
        Place(Engine::ToJson(*place.slot)).location->RegisterDecorator({Place::Module("Bed"), 0}).DecorName().Value(),
        "Royal");
}

TEST_F(Modules, EffectsOnTheLocationAreUndone) {
    Place place;
    const auto effect = [](const char* param, double value, bool isMultiplier = false) {
        return Data::ParamEffect{Place::Param(param), isMultiplier, value};
    };
    place["MergeEnergy"].Set(80);
    place.root->AddEffect("Gift", effect("MergeEnergy", 50));
    EXPECT_EQ(place["MergeEnergy"], 100);
    place.root->RemoveEffect("Gift", effect("MergeEnergy", 50));
    EXPECT_EQ(place["MergeEnergy"], 50);
    place.root->AddEffect("Strike", effect("MergeEnergy", 0, true));
    place.root->RemoveEffect("Strike", effect("MergeEnergy", 0, true));
    EXPECT_EQ(place["MergeEnergy"], 0);

    place.root->AddEffect("Gift", effect("MoneyGeneration", 4));
    place.root->AddEffect("Gift", effect("MoneyGeneration", 7));
    EXPECT_EQ(place["MoneyGeneration"], 13 + 7);
    place.root->RemoveEffect("Gift", effect("MoneyGeneration", 7));
    EXPECT_EQ(place["MoneyGeneration"], 13);

    place.root->AddEffect("Gift", effect("Food", 4));
    EXPECT_EQ(Engine::Log::Entries().back().text, "Param ParamId::Food=4 from 'Gift' is not applied");
}

TEST_F(Modules, AreBoughtWithTheLocationsMoney) {
    Place place;
    Engine::Scope scope;
    scope.Instance<RootModuleController, IParamsContainer>(*place.root);
    ParamTrader trader;
    scope.Inject(trader);
    const auto money = [](double amount) {
        return std::make_shared<Data::MoneyParam>(Place::Param("MergeEnergy"), amount);
    };
    const auto pay = [&](double amount) {
        const auto outcome = std::make_shared<Core::TradeReactionBuilder>();
        trader.Pay(money(amount), outcome);
        return outcome->Result().value();
    };
    place["MergeEnergy"].Set(90);
    EXPECT_FALSE(pay(91));
    EXPECT_TRUE(pay(30));
    EXPECT_EQ(place["MergeEnergy"], 60);
    trader.Earn(money(2000));
    EXPECT_EQ(place["MergeEnergy"], 100);
    EXPECT_FALSE(trader.CanPay(std::make_shared<Core::MoneySoft>(1)));
    trader.EndLifetime();
}
