// What every window of the game has to keep to.
#pragma once

#include "Core/Modals/CanvasModal.h"
#include "Game/UI/Congratulations/NewModals.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "tools/playtest/Playtest.h"

#include <gtest/gtest.h>

// No text runs out of its place to the left or right, and each says something.
inline void ExpectTextsInPlace(const std::string& window) {
    for (const Engine::Text* const text :
         Engine::Scenes::Current().FindObject(window)->GetAllInChildren<Engine::Text>()) {
        const auto* const group = text->Object().GetInParents<Engine::CanvasGroup>();
        if (text->GetText().empty() || (group && group->alpha == 0))
            continue;
        EXPECT_NE(text->GetText(), "Undefined") << text->Object().Path();
        const Engine::Rect place = text->Area().ScreenBounds(), room = text->Area().Parent()->ScreenBounds();
        EXPECT_GE(place.x, room.x - 1) << text->Object().Path() << ": " << text->GetText();
        EXPECT_LE(place.Max().x, room.Max().x + 1) << text->Object().Path() << ": " << text->GetText();
    }
}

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
