// The first location with every room at its highest level, some time after the start.
#pragma once

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/UI/UIScope.h"
#include "Game/View/Locations/LocationView.h"
#include "app/Game.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <benchmark/benchmark.h>
#include <ctime>
#include <functional>

constexpr double Frame = 1.0 / 60;

// What the windows and the HUD get their controllers from.
inline Engine::Scope& Screens() {
    return Engine::Scenes::Current().FindFirst<Game::UI::UIScope>()->Container();
}

// What is new is celebrated in one window after another, and they hide the city with its HUD.
template <class F>
void CloseWindows(F playFrame) {
    const auto& modals = Screens().Get<Core::ModalsController>();
    while (modals.Stack().size() > 1) { // the HUD stays
        modals.StackTop()->HideInstant();
        for (int i = 0; i < 3; ++i) // the next one may wait for that
            playFrame();
    }
}

struct City {
    // With exactly so many people, most of them guests.
    explicit City(int64_t people, int width = 540)
        // Pip's lessons would stop the clock.
        : game{{.saveFolder = folder.Path() / "save",
                .settings = R"({"lessons": false})",
                .seed = 1,
                .width = width,
                .height = width * 16 / 9}} {
        Build();
        auto& units = Logic<Game::Controller::UnitsController>();
        while (int64_t(units.All().size()) > people)
            units.Remove(*units.All().back());
        for (int64_t i = int64_t(units.All().size()); i < people; i++)
            units.Add(Game::Data::UnitIds::TryGet(i % 4 ? "Guest" : i % 8 ? "Chef" : "Builder"), true);
        Play(30);
        CloseWindows([this] { game.Loop().Step(Frame); });
    }

    template <class T>
    static T& Logic() {
        return Engine::Scenes::Current().FindFirst<Game::Controller::LocationScope>()->Container().Get<T>();
    }
    void Play(int seconds) {
        for (int i = 0; i < seconds * 60; ++i)
            game.Loop().Step(Frame);
    }

    ContentFolder folder;
    App::Game game;

private:
    void Build() {
        Play(10); // the loading screen goes
        const auto* const location = Engine::Scenes::Current().FindFirst<Game::View::LocationView>();
        for (const Game::View::ModuleView* const view : location->ModuleViews()) {
            Game::Controller::ModuleController& module = view->Module();
            while (module.Level() < int(module.Info().grades.size())) {
                module.Upgrade();
                if (module.IsUpgrading())
                    module.FinishUpgrade();
            }
        }
        Play(1);
        CloseWindows([this] { game.Loop().Step(Frame); });
    }
};

inline double MainThreadSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

// "main" is what the one thread of the game itself works, in milliseconds. What comes before each frame doesn't count.
template <class F>
void MeasureMainThread(benchmark::State& state, F frame, const std::function<void()>& prepare = {}) {
    double start = MainThreadSeconds();
    for (auto _ : state) {
        if (prepare) {
            state.PauseTiming();
            const double before = MainThreadSeconds();
            prepare();
            start += MainThreadSeconds() - before;
            state.ResumeTiming();
        }
        frame();
    }
    state.counters["main"] =
        benchmark::Counter((MainThreadSeconds() - start) * 1e3, benchmark::Counter::kAvgIterations);
}
