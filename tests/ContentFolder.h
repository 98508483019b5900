// A folder of its own for a test, with content to load; gone when the test ends.
#pragma once

#include "engine/runtime/Program.h"

#include <filesystem>
#include <fstream>
#include <stdlib.h>

class ContentFolder {
public:
    ContentFolder() {
        std::string pattern = std::filesystem::temp_directory_path() / "content-XXXXXX";
        folder = mkdtemp(pattern.data());
    }
    ~ContentFolder() { std::filesystem::remove_all(folder); }

    void Write(const std::string& file, std::string_view text) const {
        std::filesystem::create_directories((folder / file).parent_path());
        std::ofstream(folder / file, std::ios::binary) << text;
    }
    const std::filesystem::path& Path() const { return folder; }
    Engine::ProgramOptions Options() const { return {.contentFolders = {folder}}; }

private:
    std::filesystem::path folder;
};
