/*
 * Brings up a program with the game's logic and gives tests short ways into it. One scene object
 * holds the data scope, its child "Logic" holds the controller scope, and below that hangs one
 * child with a LocationScope for each owned location. Lookups by location name search those
 * children, so a place can be had only once its location is owned. A place has the modules of its
 * scene only after Open.
 */
#include "Resort.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/RegisterClasses.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/DataScope.h"
#include "Game/Data/Locations/LocationPlan.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "packages/persistence/Distributor.h"
#include "tests/ProjectPath.h"

using namespace Game;
using namespace Game::Controller;

namespace {

Engine::ProgramOptions WithOwnContent(Engine::ProgramOptions options) {
    options.contentFolders.emplace_back(ProjectPath("Assets"));
    return options;
}

} // namespace

Resort::Resort(Engine::ProgramOptions options) : program(WithOwnContent(std::move(options))) {
    Game::Controller::RegisterClasses();

    program.Loop().longestFrame = 60;
    Engine::SceneObject& main = Engine::Scenes::Current().Add("Main").Root();
    main.Add<Data::DataScope>().Build();
    logic = &main.AddChild("Logic").Add<ControllerScope>();
    // The scope may take some frames to build. The calls to Get below need its container, so
    // frames are stepped until it stands, ten at most.
    for (int frame = 0; frame < 10 && !logic->IsBuilt(); ++frame)
        Step();
    auto& locations = Get<LocationsController>();
    // Looks for a child of that name first, so a location that is announced again, as after
    // Disavow and Own, gets no second scope.
    const auto live = [this](LocationController* location) {
        if (!logic->Object().Find(location->Id().Name()))
            logic->Object().AddChild("").Add<LocationScope>().Init(*location);
    };
    // What is owned already sends no more events, so it is handled here, and the listener takes
    // care of later ones.
    for (LocationController* const location : locations.OwnedLocations())
        live(location);
    locations.OnLocationOwned.AddListener(logic, live);
}

Resort::~Resort() {
    auto& scenes = Engine::Scenes::Current();
    // Asks for the open scenes anew each time, because Close changes that list.
    while (!scenes.Open().empty())
        scenes.Close(*scenes.Open().back());
    // One more frame of no length after the closing. The program is a member, so it still exists
    // here.
    Step(0);
}

Resort::Place Resort::operator[](std::string_view location) const {
    return Place(*logic->Object().Find(location)->Get<LocationScope>());
}

// In frames too short to count as absences.
void Resort::Run(Engine::TimeSpan gameTime) {
    // At a speed of 120, for example, an hour of game time takes 3600 / 120 = 30 real seconds.
    const double speed = double(Get<Data::ScheduleInfo>().timeSpeed);
    program.Loop().Run(gameTime.TotalSeconds() / speed, 0.5);
}

void Resort::Save() {
    Get<Korvane::Persistence::Distributor>().Save(true);
}

IParam& Resort::Place::Param(std::string_view name) const {
    return *Get<RootModuleController>().TryGetParam(Data::ParamIds::TryGet(name));
}

ModuleController& Resort::Place::Module(std::string_view kind, int index) const {
    return *Get<LocationController>().TryGet({Data::ModuleIds::TryGet(kind), index});
}

void Resort::Place::Open() const {
    auto& location = Get<LocationController>();
    std::vector<ModuleController*> modules;
    // A parent is looked up in the location while the modules are being registered, so the plan
    // has to name it before its children.
    for (const auto& [descriptor, parent, params] :
         Data::ReadLocationPlan(location.Id(), Get<Data::LocationsInfo>(), Get<Data::ModulesInfo>()))
        modules.push_back(&location.Register(descriptor, location.TryGet(parent), params));
    // PostInit waits until all modules of the plan are registered. The root goes first, and
    // registration is finished last.
    location.RootModule().PostInit();
    for (ModuleController* const module : modules)
        module->PostInit();
    location.FinishRegistration();
}

std::vector<std::pair<std::string, double>> Resort::Place::Numbers() const {
    std::vector<std::pair<std::string, double>> numbers;
    for (ModuleController* const module : Get<RootModuleController>().EnumerateDescending(true))
        for (const auto& [id, param] : module->Params())
            numbers.emplace_back(module->Descriptor().ToString() + "/" + id->Name(), param->Value());
    numbers.emplace_back("Time", double(Get<ScheduleController>().CurrentTime().Value().Ticks()));
    return numbers;
}
