// For tests about every window of the game.
#pragma once

#include "Core/Modals/ModalsController.h"
#include "GameTest.h"

struct AllWindowsTest : GameTest {
    // One of everything, and the templates of all windows that are about such things. Those that need a goal, a brawl
    // or the like stand in the tests about these.
    static Core::ModalArguments WhatWindowsAreAbout();
    static std::vector<std::string> WindowsAboutThese();
};
