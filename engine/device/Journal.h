// What was asked of services outside the program (advertising, analytics, notifications) while none of them is there:
// one line of JSON for each request, in journal.jsonl of the save folder. The oldest lines make room for new ones.
#pragma once

#include "engine/runtime/Json.h"

#include <filesystem>

namespace Engine {

class Journal {
public:
    Journal();

    // {"at": seconds since the program's start, "service": "Ads", ...details}. A failure is logged, but not once more
    // for each line that follows.
    void Write(std::string_view service, const Json::Object& details);

    // All lines that are kept. Those that a crash has cut off are left out.
    std::vector<Json> Read() const;

private:
    void Shorten() const;

    std::filesystem::path file; // without a save folder nothing is written
    bool isFailing = false;
};

} // namespace Engine
