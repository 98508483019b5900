// A test of what outlives a run of the game: the player leaves his resort and comes back.
#pragma once

#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

struct Returning : testing::Test {
    // Begins the game with the test's own content, or ends it and begins it again so much later.
    void Restart(Engine::TimeSpan later = {}) {
        if (resort)
            resort->Save();
        resort.reset();
        date += later.Ticks();
        resort = std::make_unique<Resort>(Engine::ProgramOptions{
            .saveFolder = content / "saves", .contentFolders = {content.Path()}, .startDate = date});
    }
    void Wait(double realSeconds) const { resort->program.Loop().Run(realSeconds, 0.5); }
    Resort::Place City() const { return (*resort)["City"]; }

    ContentFolder content;
    int64_t date = Engine::DateTime(2026, 12, 24, 18, 0, 0, Engine::DateKind::Utc).Ticks();
    std::unique_ptr<Resort> resort;
};
