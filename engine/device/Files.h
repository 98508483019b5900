// Files of the player: read whole, and replaced so that no crash can leave the player without a readable version.
// Every failure is a std::system_error whose code is the operating system's error number.
#pragma once

#include "engine/runtime/DateTime.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Engine::Files {

std::string Read(const std::filesystem::path& file);

// When it was last written, in UTC.
DateTime ChangeTime(const std::filesystem::path& file);

// Names of all that stands directly in a folder, in alphabetical order. Nothing says that it is a file or can be read.
std::vector<std::string> List(const std::filesystem::path& folder);

// Writes over a file in place, or creates it. Whoever is interrupted here leaves half a file: prefer Replace.
void Write(const std::filesystem::path& file, std::string_view content);

// Adds a piece in one step; pieces of several writers don't mix.
void Append(const std::filesystem::path& file, std::string_view piece);

// Gives a file new content in one step and keeps its previous version as the backup. At any moment either the file or
// its backup is whole. The buffer is a file beside them that holds the content while it is being written.
void Replace(const std::filesystem::path& file, std::string_view content, const std::filesystem::path& buffer,
             const std::filesystem::path& backup);

// Keeps a folder for this process. It goes with the process, however that ends.
class Lock {
public:
    explicit Lock(const std::filesystem::path& folder);
    ~Lock();
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

    // False when another process has it. Where the system knows no locks, everybody gets one.
    bool IsOurs() const { return isOurs; }

private:
    int descriptor;
    bool isOurs;
};

} // namespace Engine::Files
