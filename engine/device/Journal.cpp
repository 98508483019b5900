#include "engine/device/Journal.h"

#include "engine/device/Files.h"
#include "engine/runtime/Program.h"

#include <fstream>

namespace Engine {

static constexpr size_t MostBytes = 1 << 20; // two months, as most people play

Journal::Journal() {
    const std::filesystem::path folder = Program::Current().Options().saveFolder;
    if (folder.empty())
        return;
    file = folder / "journal.jsonl";
    try {
        std::filesystem::create_directories(folder);
        if (!is_regular_file(file)) // a pipe would never open
            return;
        // A line that was cut off must not spoil the next one.
        std::ifstream written(file, std::ios::binary);
        if (written.seekg(-1, std::ios::end) && written.get() != '\n')
            Files::Append(file, "\n");
    } catch (const std::exception& failure) {
        Log::Exception(failure, "The journal can't be opened");
    }
}

void Journal::Write(std::string_view service, const Json::Object& details) {
    if (file.empty())
        return;
    Json::Object line{{"at", FrameLoop::Current().Now(Clock::Unscaled)}, {"service", service}};
    line.insert(line.end(), details.begin(), details.end());
    try {
        Files::Append(file, Json(std::move(line)).Dump() + "\n");
        Shorten();
        isFailing = false;
    } catch (const std::exception& failure) {
        if (!std::exchange(isFailing, true))
            Log::Exception(failure, "The journal can't be written");
    }
}

// The older half goes.
void Journal::Shorten() const {
    std::error_code isNoFile;
    if (const auto size = std::filesystem::file_size(file, isNoFile); isNoFile || size <= MostBytes)
        return;
    const std::string content = Files::Read(file);
    Files::Write(file, std::string_view(content).substr(content.find('\n', content.size() / 2) + 1));
}

std::vector<Json> Journal::Read() const {
    std::vector<Json> lines;
    const std::string content = file.empty() || !std::filesystem::exists(file) ? "" : Files::Read(file);
    for (size_t start = 0, end; (end = content.find('\n', start)) != std::string::npos; start = end + 1) {
        try {
            lines.push_back(Json::Parse(std::string_view(content).substr(start, end - start)));
        } catch (const std::exception&) {
            // cut off by a crash
        }
    }
    return lines;
}

} // namespace Engine
