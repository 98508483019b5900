#include "packages/persistence/SlotFolder.h"

#include "engine/device/Files.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Numbers.h"

#include <algorithm>
#include <array>
#include <cerrno>
#include <stdexcept>
#include <system_error>

namespace Korvane::Persistence {

namespace {

constexpr const char* BufferExtension = ".buffer";
constexpr const char* BackupExtension = ".backup";
constexpr const char* ParcelName = "latest.parcel";

// Only such names can stand in a parcel, and lead nowhere else.
bool IsStem(std::string_view name) {
    return !name.empty() && name.find_first_of(std::string_view("/\t\n\0", 4)) == name.npos;
}

// A line with the stem and the size goes before each content; an empty line ends it all.
std::string Pack(const SlotFolder::Slots& slots) {
    std::string bytes;
    for (const auto& [stem, content] : slots)
        bytes.append(stem).append("\t").append(std::to_string(content.size())).append("\n").append(content);
    return bytes + "\n";
}

SlotFolder::Slots UnpackAll(std::string_view bytes) {
    SlotFolder::Slots slots;
    while (bytes != "\n") {
        const size_t tab = bytes.find('\t'), end = bytes.find('\n');
        if (end == bytes.npos || tab > end || !IsStem(bytes.substr(0, tab)))
            throw std::runtime_error("The parcel is damaged");
        const auto size = Engine::ParseNumber<int64_t>(bytes.substr(tab + 1, end - tab - 1));
        const std::string_view rest = bytes.substr(end + 1);
        if (!size || *size < 0 || size_t(*size) >= rest.size())
            throw std::runtime_error("The parcel is damaged");
        slots.Set(std::string(bytes.substr(0, tab)), std::string(rest.substr(0, size_t(*size))));
        bytes = rest.substr(size_t(*size));
    }
    return slots;
}

} // namespace

bool SlotFolder::MayBeReadLater(const std::exception& failure) {
    const auto* const system = dynamic_cast<const std::system_error*>(&failure);
    return system && std::ranges::count(std::array{ELOOP, EISDIR, ENXIO, EFBIG}, system->code().value()) == 0;
}

SlotFolder::SlotFolder(std::filesystem::path path, std::string extension)
    : path(std::move(path)), extension(std::move(extension)) {}

std::filesystem::path SlotFolder::GetPath(const std::string& stem, FileIntent intent) const {
    return path / (stem + (intent == FileIntent::Target   ? extension
                           : intent == FileIntent::Backup ? BackupExtension
                                                          : BufferExtension));
}

void SlotFolder::Open() {
    for (const std::string& name : Engine::Files::List(path)) {
        if (name != ParcelName && !name.ends_with(BufferExtension))
            continue;
        std::error_code unknown;
        const auto type = status(path / name, unknown).type();
        if (type != std::filesystem::file_type::regular && type != std::filesystem::file_type::none)
            SetAside({name, ""}); // it would be in the way
        else if (name == ParcelName)
            OpenParcel();
    }
}

void SlotFolder::OpenParcel() {
    try {
        parcel = UnpackAll(Engine::Files::Read(path / ParcelName));
    } catch (const std::exception& failure) {
        if (MayBeReadLater(failure))
            throw;
        Engine::Log::Exception(failure, "The latest save can't be read, and so the one before is taken");
        SetAside({ParcelName, ""});
    }
}

std::vector<SlotFolder::File> SlotFolder::Files() const {
    std::vector<File> files;
    for (const std::string& stem : Packed())
        files.push_back({ParcelName, stem});
    const std::vector<std::string> names = Engine::Files::List(path);
    for (const std::string& wanted : {extension, std::string(BackupExtension)})
        for (const std::string& name : names)
            if (name.ends_with(wanted))
                if (const std::string stem = name.substr(0, name.size() - wanted.size()); IsStem(stem))
                    files.push_back({name, stem});
    return files;
}

std::string SlotFolder::Read(const File& file) const {
    return file.name == ParcelName ? parcel.At(file.stem) : Engine::Files::Read(path / file.name);
}

Engine::DateTime SlotFolder::ChangeTime(const File& file) const {
    return Engine::Files::ChangeTime(path / file.name);
}

void SlotFolder::SetAside(const File& file) {
    std::error_code error;
    std::string aside = file.name + ".unreadable";
    for (int i = 2; exists(symlink_status(path / aside, error)); ++i)
        aside = file.name + ".unreadable" + std::to_string(i);
    if (parcel.Remove(file.stem))
        copy_file(path / file.name, path / aside, error); // the others are still in there
    else
        rename(path / file.name, path / aside, error);
    if (error)
        Engine::Log::Error(file.name + " can't be kept as " + aside + ": " + error.message());
    else
        Engine::Log::Warning(file.name + " is kept as " + aside);
}

void SlotFolder::Save(const Slots& changed) {
    if (changed.IsEmpty())
        return;
    Slots next = parcel;
    for (const auto& [stem, content] : changed)
        next.Set(stem, content);
    const std::filesystem::path file = path / ParcelName, buffer = std::filesystem::path(file) += BufferExtension;
    try {
        create_directories(path);
        Engine::Files::Write(buffer, Pack(next));
        rename(buffer, file);
    } catch (...) {
        std::error_code ignored;
        remove(buffer, ignored); // a full disk needs the space
        throw;
    }
    parcel = std::move(next);
}

bool SlotFolder::Has(const std::string& stem) const {
    std::error_code ignored;
    return exists(GetPath(stem, FileIntent::Target), ignored) ||
           (parcel.Contains(stem) && exists(path / ParcelName, ignored));
}

std::vector<std::string> SlotFolder::Packed() const {
    std::vector<std::string> stems;
    for (const auto& [stem, content] : parcel)
        stems.push_back(stem);
    return stems;
}

void SlotFolder::Unpack(const std::string& stem) {
    const std::string* const content = parcel.Find(stem);
    if (!content)
        return;
    Engine::Files::Replace(GetPath(stem, FileIntent::Target), *content, GetPath(stem, FileIntent::Buffer),
                           GetPath(stem, FileIntent::Backup));
    parcel.Remove(stem);
    if (parcel.IsEmpty())
        remove(path / ParcelName);
}

void SlotFolder::Delete() {
    parcel = {};
    for (const std::string& name : Engine::Files::List(path))
        if (name.ends_with(extension) || name.ends_with(BackupExtension) || name.ends_with(BufferExtension) ||
            name == ParcelName)
            remove(path / name);
}

} // namespace Korvane::Persistence
