// What this run was told from outside: service addresses and the like, as ProgramOptions::settings.
#pragma once

#include "engine/runtime/Json.h"

#include <set>

namespace Engine {

class Settings {
public:
    Settings();

    // Whether the run was told anything about it.
    static bool IsTold(std::string_view name);
    // Each gives the other value when the run was told nothing about it, and throws when it was told nonsense.
    static std::string Text(std::string_view name, std::string otherwise);
    static double Number(std::string_view name, double otherwise);
    static bool Flag(std::string_view name, bool otherwise);

    // The address of a service or page, empty when there is none: then nobody is asked. One that isn't safe is none
    // either; a warning says so once. So is what is no text.
    static std::string Address(std::string_view name, const std::string& otherwise = "");
    // The same for where letters go.
    static std::string MailAddress(std::string_view name, const std::string& otherwise = "");
    // What a service shares with the game, such as a key; empty when there is none. It is never written anywhere.
    static std::string Secret(std::string_view name);
    // Several addresses by name: {"English": "https://..."}.
    static std::vector<std::pair<std::string, std::string>> Addresses(std::string_view name);

private:
    template <class T>
    static T Get(std::string_view name, T otherwise, T (*read)(const Json&));

    static Json Told(std::string_view name, const std::string& otherwise);
    static std::string Checked(std::string_view name, const Json& setting, bool (*isFit)(std::string_view),
                               const char* needed);
    static void Refuse(std::string_view name, std::string_view needed);

    Json settings;
    std::set<std::string, std::less<>> refused; // each is warned of once
};

} // namespace Engine
