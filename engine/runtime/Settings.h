// What this run was told from outside: service addresses and the like, as ProgramOptions::settings.
#pragma once

#include "engine/runtime/Json.h"

namespace Engine {

class Settings {
public:
    Settings();

    // None when the run was told nothing about it.
    static const Json* Find(std::string_view name);
    static std::string Text(std::string_view name, std::string otherwise);

private:
    Json settings;
};

} // namespace Engine
