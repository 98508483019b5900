// The folder in which the slots live, each in a file of its own with its previous version beside it: "Trade.slot" and
// "Trade.backup".
//
// What is saved together stays together, at whatever moment the game dies. One file, the parcel, takes the whole save
// in one step. From there the slots go into their own files one after the other; until the last one is there, the
// parcel has their newest version, also for the next run.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/OrderedMap.h"

#include <exception>
#include <filesystem>
#include <string>
#include <vector>

namespace Korvane::Persistence {

class SlotFolder {
public:
    // Contents by the stems of their files.
    using Slots = Engine::OrderedMap<std::string, std::string>;
    struct File {
        std::string name, stem;
    };
    // The newest version of a slot, the one before, and the one that is being written.
    enum class FileIntent { Target, Backup, Buffer };

    // The extension begins with a dot.
    SlotFolder(std::filesystem::path path, std::string extension);

    const std::filesystem::path& Path() const { return path; }
    std::filesystem::path GetPath(const std::string& stem, FileIntent intent) const;

    // Takes up the parcel that an interrupted run has left. Throws when the folder or the parcel can't be read.
    void Open();
    // All versions of all slots, the newest first. Nothing says that they can be read.
    std::vector<File> Files() const;
    std::string Read(const File& file) const;
    // A file that the system keeps from us may hold the whole game. What is no file at all never did.
    static bool MayBeReadLater(const std::exception& failure);
    Engine::DateTime ChangeTime(const File& file) const;
    // Gives it another name, under which nobody reads it or writes over it.
    void SetAside(const File& file);

    // Whether the slot's newest version is still there.
    bool Has(const std::string& stem) const;
    // Saves them all in one step. When this throws, it has saved none.
    void Save(const Slots& changed);
    // The slots that are in the parcel and not yet in their files.
    std::vector<std::string> Packed() const;
    // Moves one of them into its file. When this throws, it stays in the parcel.
    void Unpack(const std::string& stem);

    // Deletes all slots and their previous versions.
    void Delete();

private:
    void OpenParcel();

    std::filesystem::path path;
    std::string extension;
    Slots parcel;
};

} // namespace Korvane::Persistence
