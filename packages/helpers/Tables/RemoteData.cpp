/*
 * Fills a data asset from a table in the content, from an address on the web, or from both in that
 * order. OnEnable takes the local table at once; a download starts there, in Init or by a direct
 * call to FetchData. FetchAsync passes the response to TryTake, which chooses between the table
 * path through Take and OnData and the plain text path through OnText. Its outcomes, good or bad,
 * end in MarkReady, which tells the outside.
 */
#include "packages/helpers/Tables/RemoteData.h"

#include "engine/device/Http.h"
#include "engine/runtime/Content.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/runtime/Words.h"
#include "packages/helpers/Extensions/ExtensionsWeb.h"

#include <algorithm>

namespace Korvane::Helpers {

using Engine::Program;

void RemoteData::Describe(Engine::Description<RemoteData>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&RemoteData::table, &RemoteData::dataUrl, &RemoteData::timeout, &RemoteData::fetchBehaviour>();
}

void RemoteData::OnEnable() {
    if (!table.empty()) {
        const std::string file = "Tables/" + table + ".tsv";
        // A local table that can't be read throws out of OnEnable, while a failing download is
        // only logged by TryTake.
        Take(file, Engine::Content::Read(file), '\t');
    }
    if (fetchBehaviour != FetchBehaviour::OnEnable)
        return;
    // Cleared so that MarkReady calls OnDataReady again once this fetch has ended.
    isReady = false;
    Log("Auto-fetching");
    FetchData();
}

void RemoteData::Init() {
    // A download under way will call MarkReady itself, so a second one isn't started here.
    if (isReady || downloads > 0)
        return;
    if (fetchBehaviour == FetchBehaviour::OnInit) {
        Log("Auto-fetching");
        FetchData();
        return;
    }
    Log("Initializing with no auto-fetching");
    MarkReady(true);
}

void RemoteData::FetchData() {
    FetchAsync().Forget();
}

Engine::Task<> RemoteData::FetchAsync() {
    if (Engine::IsBlank(dataUrl)) {
        LogWarning("Data URL is empty");
        MarkReady(false);
        co_return;
    }
    Log("Requesting data...");
    const Engine::HttpRequest request(dataUrl, float(timeout));
    // A count and not a flag, since FetchData may be called again while an earlier request is
    // still waiting.
    ++downloads;
    const Engine::HttpResponse response = co_await Program::Part<Engine::Http>().Send(request);
    --downloads;
    if (!response.IsSuccess()) {
        LogWarning("Request data error: " + response.error);
        MarkReady(false);
        co_return;
    }
    Log("Response is accepted");
    const bool isTaken = TryTake(response);
    if (isTaken)
        Log("Data is ready");
    MarkReady(isTaken);
}

void RemoteData::Take(const std::string& source, std::string_view text, char separator) {
    TableReader reader(*this, source, ReadTable(text, separator));
    try {
        OnData(reader);
    } catch (const std::exception& failure) {
        // Puts the file or address in front of the message, so that the log tells which table
        // failed.
        throw std::runtime_error(source + ": " + failure.what());
    }
    // Reached only when OnData has returned without throwing.
    reader.Finish();
}

bool RemoteData::TryTake(const Engine::HttpResponse& response) {
    try {
        const std::string& contentType = GetContentType(response);
        if (contentType == "text/tab-separated-values")
            Take(dataUrl, response.body, '\t');
        else if (contentType == "text/csv")
            Take(dataUrl, response.body, ',');
        else
            OnText(response.body);
        return true;
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, Name());
        // The failure ends here; FetchAsync passes the false on to MarkReady.
        return false;
    }
}

// OnDataUpdate runs after each attempt, OnDataReady only when the state turns from not ready to
// ready. A failed fetch makes it ready too, with false as the argument.
void RemoteData::MarkReady(bool withFetching) {
    OnDataUpdate(withFetching);
    if (isReady)
        return;
    // Set before the call, so that an Init made from within OnDataReady returns at once.
    isReady = true;
    OnDataReady(withFetching);
}

void RemoteData::OnText(const std::string&) {
    LogError("Override OnData to interpret received data");
}

// Gives -1 for text that isn't a number, which looks the same as a real -1.
int RemoteData::TryGetInt(std::string_view text) {
    return Engine::ParseNumber<int>(text).value_or(-1);
}

double RemoteData::TryGetDouble(std::string text) {
    // A decimal comma is accepted: "2,5" gives 2.5.
    std::ranges::replace(text, ',', '.');
    return Engine::ParseNumber<double>(text).value_or(-1);
}

// Row and column count from zero: (2, 1) gives "B3~(2,1)". A negative column stands for the whole
// row: (2, -1) gives "*3~(2,*)".
std::string RemoteData::GetTableAddress(int row, int col) {
    const std::string letter(1, col < 0 ? '*' : char('A' + col));
    return Engine::Format("{0}{1}~({2},{3})", letter, row + 1, row, col < 0 ? "*" : std::to_string(col));
}

void RemoteData::Log(std::string_view message) const {
    Engine::Log::Info(Name() + ": " + std::string(message));
}
void RemoteData::LogWarning(std::string_view message) const {
    Engine::Log::Warning(Name() + ": " + std::string(message));
}
void RemoteData::LogError(std::string_view message) const {
    Engine::Log::Error(Name() + ": " + std::string(message));
}

} // namespace Korvane::Helpers
