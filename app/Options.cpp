#include "app/Options.h"

#include "engine/device/Files.h"

#include <charconv>
#include <cstdlib>
#include <pwd.h>
#include <stdexcept>
#include <unistd.h>

namespace App {
namespace {

template <class T>
T NumberOf(const std::string& option, std::string_view text) {
    T number{};
    const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (failure != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument(option + " needs a number, not '" + std::string(text) + "'.");
    return number;
}

void SetSize(Engine::ProgramOptions& options, std::string_view text) {
    const size_t middle = text.find('x');
    if (middle == text.npos)
        throw std::invalid_argument("--size needs a width and a height: 540x960.");
    options.width = NumberOf<int>("--size", text.substr(0, middle));
    options.height = NumberOf<int>("--size", text.substr(middle + 1));
    if (std::min(options.width, options.height) < 64 || std::max(options.width, options.height) > 8192)
        throw std::invalid_argument("--size takes 64 to 8192 pixels for each side.");
}

} // namespace

std::vector<std::string> ReadOptions(std::span<char*> words, Engine::ProgramOptions& options) {
    std::vector<std::string> others;
    for (size_t i = 0; i < words.size(); i++) {
        const std::string word = words[i];
        if (!word.starts_with("--")) {
            others.push_back(word);
            continue;
        }
        const auto value = [&]() -> std::string {
            if (++i == words.size())
                throw std::invalid_argument(word + " needs a value.");
            if (!*words[i])
                throw std::invalid_argument(word + " needs a value that isn't empty.");
            return words[i];
        };
        if (word == "--save") {
            options.saveFolder = value();
        } else if (word == "--content") {
            options.contentFolders.emplace_back(value());
            if (!std::filesystem::is_directory(options.contentFolders.back()))
                throw std::invalid_argument("There is no folder '" + options.contentFolders.back() + "'.");
        } else if (word == "--settings") {
            options.settings = Engine::Files::Read(value());
        } else if (word == "--seed") {
            options.seed = NumberOf<uint64_t>(word, value());
        } else if (word == "--size") {
            SetSize(options, value());
        } else {
            throw std::invalid_argument("There is no option " + word + ". There are:\n" + OptionsHelp);
        }
    }
    return others;
}

std::filesystem::path UsualSaveFolder() {
    const auto folderOf = [](const char* variable) {
        const char* const value = std::getenv(variable);
        return std::filesystem::path(value ? value : "");
    };
    if (const std::filesystem::path data = folderOf("XDG_DATA_HOME"); data.is_absolute())
        return data / "rowdy-retreat";
    std::filesystem::path home = folderOf("HOME");
    if (const passwd* const user = home.is_absolute() ? nullptr : getpwuid(getuid()))
        home = user->pw_dir;
    if (!home.is_absolute())
        throw std::runtime_error("Your home folder isn't known. Name another folder with --save.");
    return home / ".local/share/rowdy-retreat";
}

} // namespace App
