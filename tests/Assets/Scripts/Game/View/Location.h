// The game with its logic and a small location of a test's own:
//
//     Location location(R"({"name": "Bed", "ModuleView": {"id": "Bed"}})");
//     EXPECT_TRUE(location.View("Bed").IsOwned());
#pragma once

#include "Game/View/Locations/LocationView.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

class Location {
public:
    // The objects stand in City.json; without any, it is the game's own. The first frame that shows them is over.
    // `eachFrame` is called when a frame is over, also before that.
    explicit Location(const std::string& objects = "", Engine::ProgramOptions options = {},
                      const std::function<void()>& eachFrame = {});
    // Its scenes end before the program, as those of the game do.
    ~Location();

    Game::View::LocationView& operator*() const { return *Find<Game::View::LocationView>(); }
    Game::View::LocationView* operator->() const { return &**this; }
    Game::View::ModuleView& View(std::string_view kind, int index = 0) const;
    Game::Controller::ModuleController& Module(std::string_view kind, int index = 0) const;
    template <class T>
    T* Find() const {
        return Engine::Scenes::Current().FindFirst<T>(true);
    }
    // The names of the active objects that stand on this one.
    static std::vector<std::string> Seen(const Engine::SceneObject& object) {
        std::vector<std::string> names;
        for (const Engine::SceneObject* const child : object.Children())
            if (child->IsActive())
                names.push_back(child->name);
        return names;
    }
    void Step(double seconds = 1.0 / 60) { program.Loop().Step(seconds); }
    void Wait(const std::function<bool()>& condition);

    ContentFolder content;
    Engine::Program program;
};
