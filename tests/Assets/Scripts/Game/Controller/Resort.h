// The game's logic without its scenes: real content, real saves, and hours that pass in a moment.
//
//     Resort resort({.saveFolder = folder});
//     resort.Run(TimeSpan(24, 0, 0));
//     EXPECT_EQ(resort["City"].Value("MoneySoft"), 1234);
#pragma once

#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Params/IParam.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"

class Resort {
public:
    // One owned location.
    class Place {
    public:
        explicit Place(Game::Controller::LocationScope& scope) : scope(scope) {}

        template <class T>
        T& Get() const {
            return scope.Container().Get<T>();
        }
        Game::Controller::LocationController* operator->() const {
            return &Get<Game::Controller::LocationController>();
        }
        Game::Controller::IParam& Param(std::string_view name) const;
        Game::Controller::ModuleController& Module(std::string_view kind, int index = 0) const;
        // Registers the modules of the location's scene, as that would.
        void Open() const;
        // Every number of the location and of its modules, and the clock.
        std::vector<std::pair<std::string, double>> Numbers() const;

    private:
        Game::Controller::LocationScope& scope;
    };

    // Ends when the logic is there. Content folders stand in front of the game's own.
    explicit Resort(Engine::ProgramOptions options);
    // Its scenes end before the program, as those of the game do.
    ~Resort();

    Place operator[](std::string_view location) const;
    template <class T>
    T& Get() const {
        return logic->Container().Get<T>();
    }
    // Lets so much of the game's time pass, up to the physics step that ends it.
    void Run(Engine::TimeSpan gameTime);
    void Step(double realSeconds = 1.0 / 60) { program.Loop().Step(realSeconds); }
    // Writes the save files now.
    void Save();

    Engine::Program program;

private:
    Engine::ScopeObject* logic = nullptr;
};
