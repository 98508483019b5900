// What every window of the game has to keep to.
#pragma once

#include "Core/Modals/CanvasModal.h"
#include "Game/UI/Congratulations/NewModals.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "tools/playtest/Playtest.h"

#include <gtest/gtest.h>

// Every text below that object can be read: it says something, nothing of it is cut, it stays on the box that it is
// written on, and on the screen.
void ExpectTextsInPlace(Engine::SceneObject& window);
void ExpectTextsInPlace(const std::string& window);

// Whether the analytics were told so: "Build_End[(ID, 1)", then a later part of it.
inline bool IsTold(std::string_view event, std::string_view part) {
    return std::ranges::any_of(Engine::Log::Entries(), [&](const Engine::LogEntry& entry) {
        const size_t at = entry.text.find(event);
        return at != std::string::npos && entry.text.find(part, at) != std::string::npos;
    });
}

// Closes what celebrates a new room, for tests that are about something else.
inline void CloseCelebrations(Playtest& playtest) {
    playtest.Frames(2);
    while (auto* const celebration = Engine::Scenes::Current().FindFirst<Game::UI::NewModal>()) {
        celebration->Object().Get<Core::CanvasModal>()->HideInstant();
        playtest.Frames(2);
    }
}
