/*
 * Finds, reads and lists files by paths relative to the content folders in the current program's
 * options. The folders are asked in their order on every call, and the first that holds a regular
 * file of that name wins. Read and ReadJson go through FindExisting, which turns the empty path of
 * Find into an exception.
 */
#include "engine/runtime/Content.h"

#include "engine/runtime/Program.h"

#include <fstream>
#include <set>
#include <sstream>

namespace Engine::Content {
namespace {

std::vector<std::filesystem::path> Folders() {
    const auto& folders = Program::Current().Options().contentFolders;
    return {folders.begin(), folders.end()};
}

std::filesystem::path FindExisting(const std::string& file) {
    std::filesystem::path path = Find(file);
    if (path.empty())
        throw std::runtime_error("No content folder holds " + file);
    return path;
}

std::string ReadFrom(const std::filesystem::path& path) {
    std::ifstream stream(path, std::ios::binary);
    std::ostringstream text;
    text << stream.rdbuf();
    // An empty file sets the fail bit of text, not of stream, so it reads as an empty string; a
    // file that can't be opened fails here.
    if (!stream)
        throw std::runtime_error(path.string() + " can't be read");
    return std::move(text).str();
}

} // namespace

std::filesystem::path Find(const std::string& file) {
    for (const auto& folder : Folders())
        if (std::filesystem::is_regular_file(folder / file))
            return folder / file;
    return {};
}

std::string Read(const std::string& file) {
    return ReadFrom(FindExisting(file));
}

Json ReadJson(const std::string& file) {
    const std::filesystem::path path = FindExisting(file);
    return Json::Parse(ReadFrom(path), path.string());
}

std::vector<std::string> List(const std::string& folder, std::string_view ending) {
    // The set sorts the paths and merges a file that several folders hold. They are relative to
    // the content folder, so Read accepts them.
    std::set<std::string> files;
    for (const auto& root : Folders()) {
        if (!std::filesystem::is_directory(root / folder))
            continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder))
            if (entry.is_regular_file() && entry.path().extension() == ending)
                files.insert(entry.path().lexically_relative(root).generic_string());
    }
    return {files.begin(), files.end()};
}

} // namespace Engine::Content
