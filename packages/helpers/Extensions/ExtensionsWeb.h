// What a server tells about its answer.
#pragma once

#include "engine/device/Http.h"

namespace Korvane::Helpers {

// With its parameters: "text/csv; charset=utf-8". Empty where the server names none.
inline const std::string& GetContentType(const Engine::HttpResponse& response) {
    return response.contentType;
}

} // namespace Korvane::Helpers
