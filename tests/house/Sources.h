// All C++ sources of the house, for checks that read them.
#pragma once

#include "tests/ProjectPath.h"

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

struct SourceFile {
    std::string path; // from the root
    std::vector<std::string> lines;
};

// Goes through the subfolders too and keeps .h and .cpp files, in the order the file system gives
// them. A missing folder is passed over, since the iterator would throw on it.
inline std::vector<SourceFile> ReadSources(const std::vector<std::string>& folders) {
    std::vector<SourceFile> sources;
    const std::filesystem::path root = ProjectPath(".");
    for (const std::string& folder : folders) {
        if (!std::filesystem::exists(root / folder))
            continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp")
                continue;
            // The reference holds until the next emplace_back, so the lines are read before the
            // next file is added.
            SourceFile& source = sources.emplace_back(entry.path().lexically_relative(root).string());
            std::ifstream file(entry.path());
            for (std::string line; std::getline(file, line);)
                source.lines.push_back(line);
        }
    }
    return sources;
}
