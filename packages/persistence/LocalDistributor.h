// Keeps every slot in a file of its own: "Trade.slot", with its previous version beside it as "Trade.backup".
#pragma once

#include "packages/persistence/Distributor.h"

#include <exception>
#include <filesystem>
#include <future>
#include <vector>

namespace Korvane::Persistence {

class LocalDistributor final : public Distributor {
public:
    // The save period is in seconds. Without a folder the files are where the player's files live; when the program has
    // no such place either, nothing is kept. With threading, the files are written while the game goes on.
    explicit LocalDistributor(double savePeriod, std::string fileExtension = ".slot", std::filesystem::path folder = {},
                              bool useThreading = false);

    bool IsPrimary() const override { return true; }

private:
    struct SlotFile {
        std::shared_ptr<Slot> slot;
        std::string stem;
        std::string content;
        std::exception_ptr failure;
    };

    void Load() override;
    void DeleteSaved() override;
    Engine::Task<> SaveAsync(bool synchronized) override;

    bool LoadFile(const std::string& file, const std::string& stem);
    // Moves a file that can't be read out of the way of the next save.
    void KeepAside(const std::string& file) const;

    bool IsWriting() const;
    std::vector<SlotFile> TakeDirtySlots();
    void Write(SlotFile& file) const;
    void Report(const SlotFile& file);

    std::filesystem::path folder;
    std::string extension;
    bool useThreading;
    std::future<void> writing;
};

} // namespace Korvane::Persistence
