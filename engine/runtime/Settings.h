// What this run was told from outside: service addresses and the like, as ProgramOptions::settings.
#pragma once

#include "engine/runtime/Json.h"

namespace Engine {

class Settings {
public:
    Settings();

    // Each gives the other value when the run was told nothing about it, and throws when it was told nonsense.
    static std::string Text(std::string_view name, std::string otherwise);
    static double Number(std::string_view name, double otherwise);

private:
    template <class T>
    static T Get(std::string_view name, T otherwise, T (*read)(const Json&));

    Json settings;
};

} // namespace Engine
