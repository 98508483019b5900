// Keeps every slot in a file of its own on this computer.
#pragma once

#include "packages/persistence/Distributor.h"
#include "packages/persistence/SlotFolder.h"

#include <exception>
#include <functional>
#include <future>
#include <set>

namespace Korvane::Persistence {

class LocalDistributor final : public Distributor {
public:
    // The save period is in seconds. Without a folder the files are where the player's files live; when the program has
    // no such place either, nothing is kept. With threading, the files are written while the game goes on.
    explicit LocalDistributor(double savePeriod, std::string fileExtension = ".slot", std::filesystem::path folder = {},
                              bool useThreading = false);

    bool IsPrimary() const override { return true; }

private:
    void Load() override;
    void DeleteSaved() override;
    Engine::Task<> SaveAsync(bool synchronized) override;

    // Fills the state with the newest version of each slot that can be read.
    void LoadSlots();

    struct Changes {
        std::vector<std::shared_ptr<Slot>> slots;
        SlotFolder::Slots contents;
        std::exception_ptr failure; // why some slot isn't among them
    };
    Changes TakeChanges();
    // Gives what went wrong, if anything did.
    Engine::Task<std::exception_ptr> Write(std::function<void()> step, bool synchronized);
    Engine::Task<> WriterIsFree(bool synchronized);
    // Tells the log where the slot's files are, when it is first saved.
    void LogPaths(const std::string& stem);
    void Report(const std::exception_ptr& failure);

    SlotFolder folder;
    std::set<std::string> kept;    // stems of the slots that had a file in this run
    std::set<std::string> located; // and of those whose paths stand in the log
    bool useThreading;
    bool isProtected = false;    // it holds something that couldn't be read
    Error trouble = Error::None; // with the latest save
    std::future<void> writing;
};

} // namespace Korvane::Persistence
