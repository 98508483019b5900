#include "Core/Manager.h"
#include "Core/Controller.h"

#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Core;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct UnitInfo {
    std::string name;
};

class UnitController : public Controller<UnitInfo> {
public:
    explicit UnitController(UnitInfo& info) : Controller(info) {}
    void Greet() { Warn("I am " + Info().name); }
};

class Units : public Manager<UnitController, int> {
public:
    using Manager::Despawn;
    using Manager::Spawn;

private:
    std::shared_ptr<UnitController> TryCreateController(const int& key) override {
        return key < 0 ? nullptr : Engine::Make<UnitController>(info);
    }
    UnitInfo info{"a unit"};
};

struct Profile : Engine::Trackable {
    explicit Profile(std::vector<std::string>& journal) : journal(journal) {}
    void Dispose() { journal.push_back("disposed"); }
    std::vector<std::string>& journal;
};

class Profiles : public Manager<Profile, UnitController*, Units> {
public:
    Profiles(Units& units, std::vector<std::string>& journal) : Manager(units), journal(journal) {}

private:
    std::shared_ptr<Profile> TryCreateController(UnitController* const&) override {
        return Engine::Make<Profile>(journal);
    }
    std::vector<std::string>& journal;
};

} // namespace

TEST(Manager, FollowsTheControllersOfAnother) {
    const Engine::Program program;
    std::vector<std::string> journal;
    Units units;
    units.Spawn(1);
    const auto profiles = Engine::Make<Profiles>(units, journal);
    Engine::Trackable listener;
    profiles->OnRemoved().AddListener(&listener, [&](Profile* profile) {
        EXPECT_THAT(profiles->Managed(), IsEmpty());
        journal.push_back(profile ? "removed" : "nothing");
    });

    units.Spawn(2);
    units.Spawn(-1);
    EXPECT_EQ(units.TryGet(-1), nullptr);
    UnitController* const second = units.TryGet(2);
    EXPECT_THAT(units.Managed(), ElementsAre(units.TryGet(1), second));
    EXPECT_EQ(profiles->TryGet(units.TryGet(1)), nullptr) << "it was there before";
    EXPECT_THAT(profiles->Managed(), ElementsAre(profiles->TryGet(second)));

    units.Despawn(2);
    units.Despawn(2);
    EXPECT_THAT(journal, ElementsAre("removed", "disposed"));
    EXPECT_EQ(units.TryGet(2), nullptr);
}

TEST(Controller, SignsItsLogLines) {
    const Engine::Program program;
    UnitInfo info{"Ada"};
    UnitController(info).Greet();
    EXPECT_EQ(Engine::Log::Entries().back().text, "UnitController: I am Ada");
    EXPECT_EQ(Engine::Log::Entries().back().level, Engine::LogLevel::Warning);
}
