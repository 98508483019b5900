/*
 * Downloads a table of lines and tabs and picks the line whose first cell is this application's
 * id. A failed download and a table without such a line both end as nullopt, so callers can't tell
 * them apart.
 */
#include "packages/publisher-services/Platform/GoogleDriveConfig.h"

#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"
#include "packages/helpers/Tables/Split.h"
#include "packages/publisher-services/Platform/WWWLoader.h"

namespace Korvane::Services {

using Cells = std::vector<std::string>;

static std::optional<Cells> OwnRow(const std::string& sheet) {
    const std::string application = Engine::ToLower(Engine::Program::Current().Options().applicationId);
    // Blanks and case are ignored for the comparison only. The first match wins, and its cells are
    // copied into strings of their own.
    for (const std::string_view line : Helpers::Split(sheet, '\n'))
        if (const auto cells = Helpers::Split(line, '\t'); Engine::ToLower(Engine::Trimmed(cells[0])) == application)
            return Cells(cells.begin(), cells.end());
    return std::nullopt;
}

Engine::Task<std::optional<Cells>> GoogleDriveConfig::Load(std::string url) {
    const WWWLoaderResult sheet = co_await WWWLoader::Load(std::move(url), 10);
    co_return sheet.IsSuccess() ? OwnRow(sheet.result) : std::nullopt;
}

} // namespace Korvane::Services
