// What every window of the game has to keep to.
#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

// No text runs out of its place to the left or right.
inline void ExpectTextsInPlace(const std::string& window) {
    for (const Engine::Text* const text :
         Engine::Scenes::Current().FindObject(window)->GetAllInChildren<Engine::Text>()) {
        if (text->GetText().empty())
            continue;
        const Engine::Rect place = text->Area().ScreenBounds(), room = text->Area().Parent()->ScreenBounds();
        EXPECT_GE(place.x, room.x - 1) << text->Object().Path() << ": " << text->GetText();
        EXPECT_LE(place.Max().x, room.Max().x + 1) << text->Object().Path() << ": " << text->GetText();
    }
}
