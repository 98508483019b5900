#include "Game/View/Modules/UsableModule.h"

#include "Actor.h"
#include "Core/Messenger/BroadcastMessenger.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/View/Interactions/QueueView.h"
#include "Game/View/Locations/LocationViewScope.h"
#include "Game/View/Modules/UsageRequireUnit.h"
#include "Location.h"
#include "engine/runtime/Log.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using Engine::TimeSpan;
using testing::ElementsAre;

namespace {

// A module with four places, where one usage takes 100 seconds of game time.
struct Usables : testing::Test {
    static std::string Module(const std::string& mode, const std::string& more = "") {
        return R"({"ModuleView": {"id": "Bed"}, "ParamsContainer": {"params": ["UsageDuration", "CleanDuration"]},
            "UsableModule": {"mode": ")" +
               mode + R"(", "usageDurationParam": "UsageDuration", "activities": [{}, {}, {}, {}])" + more +
               R"(}, "UsageCounter": {"useCountParamId": "CleanDuration"}})";
    }
    void Open(const std::string& objects) {
        location.emplace(objects);
        for (UsableModule* const each : (*location)->GetInteractableModules<UsableModule>()) {
            if (!each->Entity().IsOwned())
                each->Entity().Module().Upgrade();
            if (auto* const duration = each->Entity().Module().TryGetParam(Data::ParamIds::TryGet("UsageDuration")))
                duration->Set(100);
        }
        module = location->Find<UsableModule>();
        actor.emplace((*location)->Object().AddChild("Hero"));
    }
    // Takes the next place and is at it.
    std::shared_ptr<Usage> Use(UsableModule* used = nullptr) {
        const auto usage =
            std::static_pointer_cast<Usage>((used ? used : module)->TryStartAction(*actor, Picking::Fast));
        usage->isActive.Set(true);
        return usage;
    }
    // Lets the location's clock move on.
    void Pass(int seconds) {
        auto& scope = location->Find<LocationViewScope>()->Container();
        scope.Get<Controller::ScheduleController>().OnTimeChanged(TimeSpan(0, 0, seconds));
    }

    std::optional<Location> location;
    UsableModule* module = nullptr;
    std::optional<Actor> actor;
};

} // namespace

TEST_F(Usables, ServeEverybodyOnHisOwn) {
    Open(Module("Solo"));
    const auto coming = std::static_pointer_cast<Usage>(module->TryStartAction(*actor, Picking::Fast));
    const auto first = Use();
    EXPECT_TRUE(first->InProgress());
    EXPECT_FALSE(coming->InProgress()) << "nobody is served on his way";
    coming->Dispose();
    Pass(50);
    const auto second = Use();
    Pass(25);
    EXPECT_EQ(first->Progress(), 0.75f);
    EXPECT_EQ(second->Progress(), 0.25f);
    Pass(30);
    EXPECT_EQ(first->Progress(), 1);
    EXPECT_TRUE(first->IsComplete());

    // Who stops begins anew, and is served no more when he has left, whoever stays.
    first->isActive.Set(false);
    EXPECT_EQ(first->Progress(), 0);
    first->Dispose();
    EXPECT_FALSE(first->InProgress());
    EXPECT_TRUE(second->InProgress());
    second->Dispose();
    EXPECT_FALSE(second->InProgress());
    EXPECT_EQ(*module->Entity().Module().TryGetParam(Data::ParamIds::TryGet("CleanDuration")), 3);

    module->Entity().Module().Reset();
    EXPECT_EQ(module->TryStartAction(*actor, Picking::Fast), nullptr);
}

TEST_F(Usables, LetAHostServeOneClientAfterTheOther) {
    Open(Module("FirstServesOther"));
    const auto host = Use(), first = Use(), second = Use();
    const auto progress = [&] { return std::vector<float>{host->Progress(), first->Progress(), second->Progress()}; };
    Pass(50);
    EXPECT_THAT(progress(), ElementsAre(0.25, 0.5, 0));
    Pass(50);
    EXPECT_THAT(progress(), ElementsAre(0.5, 1, 0));
    EXPECT_FALSE(first->InProgress());
    Pass(100);
    EXPECT_THAT(progress(), ElementsAre(1, 1, 1));

    // The next one is served as soon as he is at it, also when he came before that.
    const auto late = std::static_pointer_cast<Usage>(module->TryStartAction(*actor, Picking::Fast));
    Pass(10);
    late->isActive.Set(true);
    Pass(10);
    EXPECT_EQ(late->Progress(), 0.1f);
    EXPECT_EQ(host->Progress(), 0.55f);
    host->Dispose();
    Pass(10);
    EXPECT_EQ(late->Progress(), 0.1f);
    EXPECT_FALSE(late->InProgress());
}

TEST_F(Usables, LetPairsGoOnTogether) {
    Open(Module("OddServesEven"));
    const auto first = Use(), second = Use(), third = Use();
    Pass(40);
    second->isActive.Set(false);
    second->isActive.Set(true);
    Pass(10);
    EXPECT_EQ(first->Progress(), 0.1f);
    EXPECT_EQ(second->Progress(), 0.1f);
    EXPECT_EQ(third->Progress(), 0);
    EXPECT_FALSE(third->InProgress());

    const auto fourth = Use();
    second->Dispose();
    Pass(10);
    EXPECT_EQ(first->Progress(), 0);
    EXPECT_FALSE(first->InProgress());
    EXPECT_EQ(fourth->Progress(), 0.1f);
}

TEST_F(Usables, WaitUntilAnotherModuleWorks) {
    Open(R"({"name": "All", "kids": [{"name": "Stove",)" + Module("Solo").substr(1) + "," +
         Module("WaitOtherAndServes", R"(, "relatedModules": ["All/Stove"])") + "]}");
    UsableModule* const table = (*location)->GetInteractableModules<UsableModule>()[1];
    const auto first = Use(table), second = Use(table);
    location->Step();
    Pass(10);
    EXPECT_EQ(first->Progress(), 0);
    const auto cook = Use();
    location->Step();
    cook->Dispose();
    Pass(100);
    EXPECT_EQ(first->Progress(), 1);
    EXPECT_EQ(second->Progress(), 0);
    Pass(10);
    EXPECT_EQ(second->Progress(), 0.1f);
}

TEST_F(Usables, MarkTwoClientsAsServed) {
    Open(Module("WaitTwoAndServes"));
    const auto host = Use(), first = Use(), second = Use();
    EXPECT_FALSE(host->InProgress());
    EXPECT_TRUE(first->InProgress());
    EXPECT_TRUE(second->InProgress());
    host->Dispose();
    EXPECT_FALSE(first->InProgress());
}

TEST_F(Usables, SayWhenTheyDoNotKnowHowLong) {
    Open(R"({"ModuleView": {"id": "Bed"}, "UsableModule": {"mode": "Solo", "usageDurationParam": "Hp",
        "activities": [{}]}})");
    const auto usage = Use();
    EXPECT_EQ(Engine::Log::Entries().back().text, "Usable module 'Bed' param 'ParamId::Hp' is not reachable");
    EXPECT_EQ(module->UsageDuration(), TimeSpan(0, 1, 0));
    EXPECT_EQ(usage->Info().Duration(), 1);
}

TEST_F(Usables, KnowWhetherStaffIsThere) {
    Open(R"({"ModuleView": {"id": "Bed"}, "UsageRequireUnit": {"requiredActorsGroup": "Staff"}, "UsableModule": {
        "activities": [{}, {}]}})");
    auto& units = location->Find<LocationViewScope>()->Container().Get<Controller::UnitsController>();
    const auto& required = *location->Find<UsageRequireUnit>();
    for (const auto& [kind, isStaff] : {std::pair("Guest", false), std::pair("Guard", true)}) {
        units.Add(Data::UnitIds::TryGet(kind), true);
        actor->params = units.Get(Data::UnitIds::TryGet(kind)).back();
        const auto usage = Use();
        EXPECT_EQ(required.IsRequireUsageUnit(), isStaff);
        usage->Dispose();
        EXPECT_FALSE(required.IsRequireUsageUnit());
    }
}

TEST_F(Usables, MissStaffAndPartsNowAndThen) {
    Open(R"({"name": "Kitchen", "ModuleView": {"id": "Kitchen"},
        "UsageRequireSubModuleMessage": {"requiredUsage": "Kitchen/Burner", "usable": "Kitchen/Burner",
          "subModuleId": "KitchenFryer", "message": {"messageId": "pan"}}, "kids": [
        {"name": "Fryer", "ModuleView": {"id": "KitchenFryer"}},
        {"name": "Burner", "ModuleView": {"id": "KitchenBurner"}, "UsageRequireUnit": {"requiredActorsGroup": "Chefs"},
         "UsageRequireUnitMessage": {"requiredUsage": "Kitchen/Burner", "message": {"messageId": "cook"}},
         "UsableModule": {"activities": [{}, {}]}}]})");
    location->Module("KitchenFryer").Reset();
    auto& scope = location->Find<LocationViewScope>()->Container();
    std::vector<std::string> messages;
    const auto hear = [&](const Data::GameMessage& message) { messages.push_back(message.messageId); };
    scope.Get<Core::IMessageReceiver<Data::GameMessage>>().Listen({&location->program.Part<Engine::Trackable>(), hear});
    const auto useAs = [&](const char* kind) {
        auto& units = scope.Get<Controller::UnitsController>();
        units.Add(Data::UnitIds::TryGet(kind), true);
        actor->params = units.Get(Data::UnitIds::TryGet(kind)).back();
        messages.clear();
        Use()->Dispose();
        return messages;
    };
    for (const size_t count : {1, 0, 1}) {
        EXPECT_EQ(useAs("Guest"), std::vector<std::string>(count, "cook"));
        location->Step(20);
    }
    EXPECT_THAT(useAs("Chef"), ElementsAre("pan"));
    location->Step(31);
    location->Module("KitchenFryer").Upgrade();
    location->Module("KitchenFryer").FinishUpgrade();
    EXPECT_THAT(useAs("Chef"), ElementsAre());
}

TEST_F(Usables, GiveStaffTimeToComeBackBeforeTheyMissIt) {
    Open(R"({"name": "Desk", "ModuleView": {"id": "Registration"}, "UsageRequireUnit": {"requiredActorsGroup": "Staff"},
        "UsageRequireUnitMessage": {"requiredUsage": "Desk", "patience": 10, "message": {"messageId": "clerk"}},
        "UsableModule": {"activities": [{}, {}]}})");
    auto& scope = location->Find<LocationViewScope>()->Container();
    int messages = 0;
    scope.Get<Core::IMessageReceiver<Data::GameMessage>>().Listen(
        {&location->program.Part<Engine::Trackable>(), [&](const Data::GameMessage&) { messages++; }});
    auto& units = scope.Get<Controller::UnitsController>();
    const auto useAs = [&](const char* kind) {
        units.Add(Data::UnitIds::TryGet(kind), true);
        actor->params = units.Get(Data::UnitIds::TryGet(kind)).back();
        return Use();
    };
    for (const bool isServed : {true, false}) {
        const auto guest = useAs("Guest");
        location->program.Loop().Run(5);
        const auto clerk = isServed ? useAs("Clerk") : nullptr;
        location->program.Loop().Run(4);
        EXPECT_EQ(messages, 0);
        location->program.Loop().Run(2);
        EXPECT_EQ(messages, !isServed);
        guest->Dispose();
        if (clerk)
            clerk->Dispose();
    }
}

TEST_F(Usables, AreWaitedForInALine) {
    Open(R"({"name": "Line", "QueueView": {"lineCapacity": 4}, "kids": [{}, {"at": [0, 0, 4]}]},)"
         R"({"name": "A", "ModuleView": {"id": "Bed"}, "UsableModule": {"activities": [{"queue": "Line"}]}},)"
         R"({"name": "B", "ModuleView": {"id": "Bed"}, "UsableModule": {"activities": [
             {"queue": "Line", "queuePriority": 10}, {"queue": "Line", "queuePriority": -3}]}})");
    auto& queue = *location->Find<QueueView>();
    UsableModule &a = *(*location)->GetInteractableModules<UsableModule>()[0],
                 &b = *(*location)->GetInteractableModules<UsableModule>()[1];
    EXPECT_THAT(queue.Usables(), ElementsAre(&b, &a, &b));

    int changes = 0;
    queue.OnChanged.AddListener(&queue, [&] { changes++; });
    float weights[6] = {0.2f, 1.5f, 0.1f, 0, 0, 0};
    std::vector<std::unique_ptr<QueueView::Ticket>> tickets;
    for (float& weight : weights)
        tickets.push_back(queue.RetainTicket([&] { return weight; }));
    const auto places = [&] {
        std::vector<int> all;
        for (const auto& ticket : tickets)
            all.push_back(ticket->Index());
        return all;
    };
    EXPECT_THAT(places(), ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_EQ(tickets[0]->WorldPosition(), Engine::Vector3(0, 0, 0));
    EXPECT_EQ(tickets[4]->WorldPosition(), Engine::Vector3(0, 0, 4));
    EXPECT_EQ(tickets[5]->WorldPosition(), Engine::Vector3(0, 0, 4));
    location->Step();
    EXPECT_THAT(places(), ElementsAre(0, 2, 1, 3, 4, 5));
    EXPECT_EQ(changes, 6) << "who moves up neither comes nor goes";

    weights[1] = 0;
    tickets.erase(tickets.begin());
    EXPECT_THAT(places(), ElementsAre(2, 1, 3, 4, 5));
    EXPECT_EQ(changes, 7);
    // Whoever hears that it is his turn leaves.
    tickets[1]->Index().OnChanged.AddListener(&queue, [&] { tickets.erase(tickets.begin() + 1); });
    location->Step();
    location->Step();
    EXPECT_THAT(places(), ElementsAre(0, 1, 2, 3));
}
