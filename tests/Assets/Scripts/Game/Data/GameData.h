// The game's own content in a program, with files of a test standing in front of it.
#pragma once

#include "Game/Data/RegisterClasses.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <vector>

struct GameData {
    explicit GameData(const ContentFolder& content, std::string settings = "")
        : program({.saveFolder = content.Path() / "saves",
                   .contentFolders = {content.Path(), ProjectPath("Assets")},
                   .settings = std::move(settings)}) {
        Game::Data::RegisterClasses();
    }

    // What was logged as a warning or worse.
    static std::vector<std::string> Complaints() {
        std::vector<std::string> texts;
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            if (entry.level > Engine::LogLevel::Info)
                texts.push_back(entry.text);
        return texts;
    }

    Engine::Program program;
};
