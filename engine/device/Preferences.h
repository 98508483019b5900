// Small values that outlive the program: switches, the chosen language, the last open tab. A change is on disk a second
// later at the latest, and at once when the player leaves.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Task.h"

#include <filesystem>
#include <future>
#include <map>
#include <string>

namespace Engine {

class Preferences : public Trackable {
public:
    Preferences();
    ~Preferences() override;

    // The stored value; the fallback when there is none of that kind.
    int Int(const std::string& key, int fallback = 0) const;
    float Float(const std::string& key, float fallback = 0) const;
    std::string Text(const std::string& key, const std::string& fallback = "") const;
    bool HasKey(const std::string& key) const { return values.contains(key); }

    void Set(const std::string& key, int value) { Store(key, value); }
    void Set(const std::string& key, float value) { Store(key, double(value)); }
    void Set(const std::string& key, std::string value) { Store(key, std::move(value)); }
    void Delete(const std::string& key);

    // Writes at once what has changed. A failure is logged, and the next change tries again.
    void Save();
    // Writes within a second, also when nothing has changed yet.
    void SaveSoon();
    // Raised before the file is written: what changes all the time is best set only then.
    Event<> OnSave;

private:
    void Store(const std::string& key, Json value);
    void Load();
    Task<> SaveLater();
    void Write(std::launch how);
    bool IsWritten() const;
    void Finish();

    std::filesystem::path folder; // without one, values last as long as the program
    std::map<std::string, Json> values;
    bool hasChanged = false;
    std::future<void> writing;
};

} // namespace Engine
