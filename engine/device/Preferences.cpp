#include "engine/device/Preferences.h"

#include "engine/device/Files.h"
#include "engine/runtime/Program.h"

namespace Engine {

Preferences::Preferences() : folder(Program::Current().Options().saveFolder) {
    Program& program = Program::Current();
    program.OnFocus.AddListener(this, &Preferences::Save);
    program.OnPause.AddListener(this, &Preferences::Save);
    program.OnQuit.AddListener(this, &Preferences::Save);
    Load();
}

Preferences::~Preferences() {
    Save();
}

int Preferences::Int(const std::string& key, int fallback) const {
    const auto found = values.find(key);
    return found != values.end() && found->second.Type() == Json::Kind::Integer ? int(found->second.AsInteger())
                                                                                : fallback;
}

float Preferences::Float(const std::string& key, float fallback) const {
    const auto found = values.find(key);
    return found != values.end() && found->second.IsNumber() ? float(found->second.AsNumber()) : fallback;
}

std::string Preferences::Text(const std::string& key, const std::string& fallback) const {
    const auto found = values.find(key);
    return found != values.end() && found->second.IsText() ? found->second.AsText() : fallback;
}

void Preferences::Delete(const std::string& key) {
    if (values.erase(key) > 0)
        SaveSoon();
}

void Preferences::Store(const std::string& key, Json value) {
    values[key] = std::move(value);
    SaveSoon();
}

void Preferences::SaveSoon() {
    if (!std::exchange(hasChanged, true))
        SaveLater().Forget();
}

// The frames go on meanwhile: the file may be long, and a disk takes its time.
Task<> Preferences::SaveLater() {
    co_await Delay(1, Clock::Unscaled);
    co_await Until([this] { return IsWritten(); });
    Write(std::launch::async);
    co_await Until([this] { return IsWritten(); });
    Finish();
}

void Preferences::Save() {
    Write(std::launch::deferred);
    Finish();
}

void Preferences::Write(std::launch how) {
    if (!hasChanged)
        return;
    OnSave.RaiseIsolated();
    hasChanged = false;
    if (folder.empty())
        return;
    Finish(); // two writers would spoil each other's file
    writing = std::async(how, [folder = folder, values = values]() mutable {
        Json::Object members;
        for (auto& [key, value] : values)
            members.push_back({key, std::move(value)});
        std::filesystem::create_directories(folder);
        Files::Replace(folder / "preferences.json", Json(std::move(members)).Dump(2), folder / "preferences.new",
                       folder / "preferences.old");
    });
}

bool Preferences::IsWritten() const {
    return !writing.valid() || writing.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void Preferences::Finish() {
    try {
        if (writing.valid())
            writing.get();
    } catch (const std::exception& failure) {
        Log::Exception(failure, "The preferences can't be saved");
    }
}

void Preferences::Load() {
    for (const char* name : {"preferences.json", "preferences.old"}) {
        const std::filesystem::path file = folder / name;
        std::error_code ignored;
        if (folder.empty() || !exists(symlink_status(file, ignored))) // a link that leads nowhere is damage, too
            continue;
        try {
            const Json content = Json::Parse(Files::Read(file), file.string());
            for (const Json::Member& member : content.Members())
                values[member.key] = member.value;
            return;
        } catch (const std::exception& failure) {
            Log::Exception(failure, "Preferences are taken from an earlier version");
            // What somebody may still mend must not be overwritten.
            std::filesystem::rename(file, folder / (file.stem().string() + ".damaged"), ignored);
        }
    }
}

} // namespace Engine
