// playtest [options] [SCRIPT]: plays the game without a window, as the lines of a script or of the standard input say.
// Every answer is one line of JSON.
#include "app/Options.h"
#include "tools/playtest/Playtest.h"

#include <fstream>
#include <iostream>
#include <stdlib.h>

namespace {

// Where the game is kept that nobody wants to keep.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string pattern = std::filesystem::temp_directory_path() / "playtest-XXXXXX";
        if (!mkdtemp(pattern.data()))
            throw std::runtime_error("No folder can be made in " + std::filesystem::temp_directory_path().string());
        path = pattern;
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        remove_all(path, ignored);
    }
    std::filesystem::path path;
};

void Run(std::span<char*> words) {
    Engine::ProgramOptions options;
    const std::vector<std::string> scripts = App::ReadOptions(words, options);
    if (scripts.size() > 1)
        throw std::invalid_argument("playtest takes one script, or none to read the standard input.");
    std::ifstream file;
    if (!scripts.empty()) {
        file.open(scripts[0]);
        if (!file)
            throw std::invalid_argument("The script '" + scripts[0] + "' can't be read.");
    }
    std::istream& script = scripts.empty() ? std::cin : file;

    std::optional<TemporaryFolder> folder;
    if (options.saveFolder.empty())
        options.saveFolder = folder.emplace().path;
    Playtest playtest(std::move(options));
    for (std::string line; std::getline(script, line);)
        if (!line.empty() && !line.starts_with('#'))
            std::cout << playtest.Do(line).Dump() << std::endl;
}

} // namespace

int main(int count, char** words) try {
    if (count > 1 && words[1] == std::string_view("--help")) {
        std::cout << "playtest [options] [SCRIPT]\n" << App::OptionsHelp << Playtest::Help();
        return 0;
    }
    Run({words + 1, size_t(count - 1)});
} catch (const std::exception& failure) {
    std::cout << Engine::Json(Engine::Json::Object{{"error", failure.what()}}).Dump() << std::endl;
    return 1;
}
