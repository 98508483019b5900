// A folder of its own for a test, with content to load or for what is saved; gone when the test ends.
#pragma once

#include "engine/runtime/Program.h"

#include <filesystem>
#include <fstream>
#include <stdlib.h>

class ContentFolder {
public:
    ContentFolder() {
        // The game waits until the disk has what it saves. In memory that takes no time.
        const std::filesystem::path memory = "/dev/shm";
        std::string pattern = (exists(memory) ? memory : std::filesystem::temp_directory_path()) / "rowdy-test-XXXXXX";
        folder = mkdtemp(pattern.data());
    }
    ~ContentFolder() { std::filesystem::remove_all(folder); }
    ContentFolder(const ContentFolder&) = delete;
    ContentFolder& operator=(const ContentFolder&) = delete;

    void Write(const std::string& file, std::string_view text) const {
        std::filesystem::create_directories((folder / file).parent_path());
        std::ofstream(folder / file, std::ios::binary) << text;
    }
    const std::filesystem::path& Path() const { return folder; }
    std::filesystem::path operator/(const std::string& file) const { return folder / file; }
    Engine::ProgramOptions Options() const { return {.contentFolders = {folder}}; }

private:
    std::filesystem::path folder;
};
