#include "packages/persistence/LocalDistributor.h"

#include "engine/device/Files.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Program.h"
#include "packages/persistence/NameUtility.h"

#include <cerrno>
#include <set>
#include <system_error>

namespace Korvane::Persistence {

namespace {

constexpr const char* BufferExtension = ".buffer";
constexpr const char* BackupExtension = ".backup";

} // namespace

LocalDistributor::LocalDistributor(double savePeriod, std::string fileExtension, std::filesystem::path folderOrNone,
                                   bool useThreading)
    : Distributor(savePeriod), folder(std::move(folderOrNone)), extension(std::move(fileExtension)),
      useThreading(useThreading) {
    if (!extension.starts_with('.'))
        extension.insert(0, 1, '.');
    if (folder.empty())
        folder = Engine::Program::Current().Options().saveFolder;
    try {
        if (!folder.empty())
            std::filesystem::create_directories(folder);
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "The folder for saved games can't be made");
    }
}

void LocalDistributor::Load() {
    if (folder.empty())
        return;
    Log("loading slots");
    try {
        const std::vector<std::string> files = Engine::Files::List(folder);
        std::set<std::string> loaded;
        for (const std::string& wanted : {extension, std::string(BackupExtension)})
            for (const std::string& file : files) {
                const std::string stem = file.substr(0, file.rfind('.'));
                if (file == stem + wanted && !loaded.contains(stem) && LoadFile(file, stem))
                    loaded.insert(stem);
            }
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "The saved game can't be loaded");
    }
}

bool LocalDistributor::LoadFile(const std::string& file, const std::string& stem) {
    Log("loading " + (folder / file).string());
    try {
        state->changeTime = std::max(state->changeTime, Engine::Files::ChangeTime(folder / file).ToLocal());
        return state->Deserialize(stem, Engine::Files::Read(folder / file));
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "The saved game's file " + file + " can't be read");
        KeepAside(file);
        return false;
    }
}

void LocalDistributor::KeepAside(const std::string& file) const {
    std::string aside = file + ".unreadable";
    for (int i = 2; std::filesystem::exists(folder / aside); ++i)
        aside = file + ".unreadable" + std::to_string(i);
    std::error_code error;
    std::filesystem::rename(folder / file, folder / aside, error);
    if (error)
        Engine::Log::Error("It can't be kept as " + aside + ": " + error.message());
    else
        Warn("it is kept as " + aside);
}

void LocalDistributor::DeleteSaved() {
    if (folder.empty())
        return;
    try {
        for (const std::string& file : Engine::Files::List(folder))
            if (file.ends_with(extension) || file.ends_with(BackupExtension) || file.ends_with(BufferExtension))
                std::filesystem::remove(folder / file);
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "The saved game can't be deleted");
    }
}

Engine::Task<> LocalDistributor::SaveAsync(bool synchronized) {
    if (folder.empty())
        co_return;
    // Two writers at once would spoil each other's files.
    if (synchronized && writing.valid())
        writing.wait();
    while (IsWriting())
        co_await Engine::Next(Engine::Phase::Update);
    const auto files = std::make_shared<std::vector<SlotFile>>(TakeDirtySlots());
    const auto writeAll = [this, files] {
        for (SlotFile& file : *files)
            Write(file);
    };
    if (useThreading && !synchronized)
        writing = std::async(std::launch::async, writeAll);
    else
        writeAll();
    while (IsWriting())
        co_await Engine::Next(Engine::Phase::Update);
    for (const SlotFile& file : *files)
        Report(file);
}

bool LocalDistributor::IsWriting() const {
    return writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

std::vector<LocalDistributor::SlotFile> LocalDistributor::TakeDirtySlots() {
    std::vector<SlotFile> files;
    for (const auto& [key, slot] : *state) {
        if (!slot->IsDirty(dirtyBitIndex))
            continue;
        SlotFile file{slot, NameUtility::GetFullName(Engine::Class::NameOf(typeid(*slot)), key), "", nullptr};
        try {
            file.content = state->Serialize(*slot);
            // What changes while the file is being written belongs to the next save.
            slot->UnsetDirty(dirtyBitIndex);
            files.push_back(std::move(file));
        } catch (const std::exception& failure) {
            Engine::Log::Exception(failure, "The slot " + file.stem + " can't be saved");
        }
    }
    return files;
}

void LocalDistributor::Write(SlotFile& file) const {
    const auto path = [&](const std::string& ending) { return folder / (file.stem + ending); };
    try {
        Engine::Files::Replace(path(extension), file.content, path(BufferExtension), path(BackupExtension));
    } catch (...) {
        file.failure = std::current_exception();
    }
}

void LocalDistributor::Report(const SlotFile& file) {
    if (!file.failure)
        return;
    file.slot->SetDirty(dirtyBitIndex);
    try {
        std::rethrow_exception(file.failure);
    } catch (const std::exception& failure) {
        const auto* const system = dynamic_cast<const std::system_error*>(&failure);
        if (system && (system->code().value() == ENOSPC || system->code().value() == EDQUOT))
            OnErrorOccurred(Error::OutOfMemory);
        else
            Engine::Log::Exception(failure, "The slot " + file.stem + " can't be saved");
    }
}

} // namespace Korvane::Persistence
