#include "Location.h"

#include "Game/View/Locations/LocationLoader.h"
#include "Game/View/RegisterClasses.h"
#include "engine/device/Screen.h"
#include "tests/ProjectPath.h"

#include <stdexcept>

using namespace Game;

namespace {

constexpr char Main[] = R"({"name": "Main", "kids": [
  {"name": "Data", "DataScope": {}},
  {"name": "Logic", "ControllerScope": {}, "LocationLoader": {"fakeLoadingDuration": 0}}]})";

Engine::ProgramOptions WithContent(Engine::ProgramOptions options, const ContentFolder& content) {
    options.contentFolders.push_back(content.Path());
    options.contentFolders.push_back(ProjectPath("Assets"));
    return options;
}

} // namespace

Location::Location(const std::string& objects, Engine::ProgramOptions options, const std::function<void()>& eachFrame)
    : program(WithContent(std::move(options), content)) {
    if (eachFrame)
        program.Loop().On(Engine::Phase::EndOfFrame).AddListener(&program.Part<Engine::Trackable>(), eachFrame);
    content.Write("Scenes/Main.json", Main);
    if (!objects.empty())
        content.Write("Scenes/City.json",
                      R"({"LocationViewScope": {"injectables": ["", "Camera", "Units", "Garbage", "Carts"],
              "customAnimationMocks": {"Walk": "walk"}}, "LocationView": {},
            "GraphVariables": {"name": "location"}, "LocationVariables": {"variables": ""}, "ScheduleEvents": {}, "UnitsBroker": {},
            "CameraMoveArea": {"bounds": [0, 0, 20, 20]}, "kids": [
              {"name": "Camera", "Camera": {}, "CameraController": {"sizeRange": {"min": 2, "max": 20}}},
              {"name": "Units", "UnitsView": {}}, {"name": "Carts", "CartsView": {}},
              {"name": "Garbage", "GarbageView": {"items": ["Garbage/Sock"], "outsideModulesId": ["Bed"],
                "outsideProperty": {"key": "Glow", "value": 0.5}}},)" +
                          objects + "]}");
    content.Write("Templates/Vacant.json", R"({"name": "Vacant"})");
    // People who do only what they are told.
    content.Write("Templates/Units/Unit.json", R"({"NavAgent": {"speed": 3.5, "radius": 0.3, "stoppingDistance": 0.1},
        "UnitView": {"speedParamId": "MoveSpeed"}, "Collider": {"kind": "Body"}, "HomeModuleParamsEffector": {},
        "Fightable": {"hpId": "Hp", "damageId": "Damage", "activities": [{"radius": 0.45}, {"radius": 0.45}]},
        "InteractionUnitParamEffects": {}, "ModuleAreaUnitEffects": {}, "InteractableUnit": {"activities": [
          {"filter": {"$type": "Game.View.SelfFilter"}, "actorAnimation": "look_around"}]}})");
    content.Write("Templates/UIScope.json", R"({"name": "NoScreens"})"); // they stand on a floor above
    Game::View::RegisterClasses();
    program.Part<Engine::Screen>().Resize({540, 960}, 160);

    Engine::Scenes::Current().Load("Main").Forget();
    Wait([&] {
        auto* const loader = Find<Game::View::LocationLoader>();
        return Find<Game::View::LocationView>() && !loader->IsLoading();
    });
}

Location::~Location() {
    auto& scenes = Engine::Scenes::Current();
    while (!scenes.Open().empty())
        scenes.Close(*scenes.Open().back());
    Step(0);
}

Game::View::ModuleView& Location::View(std::string_view kind, int index) const {
    if (auto* const view = (**this).TryGet({Data::ModuleIds::TryGet(kind), index}))
        return *view;
    throw std::invalid_argument("The location has no such module.");
}

Game::Controller::ModuleController& Location::Module(std::string_view kind, int index) const {
    return View(kind, index).Module();
}

void Location::Wait(const std::function<bool()>& condition) {
    for (int frames = 0; !condition(); frames++) {
        if (frames > 600)
            throw std::runtime_error("What the test waits for doesn't come.");
        Step();
    }
}
