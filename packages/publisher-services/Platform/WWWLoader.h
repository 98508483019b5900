// Requests of the publisher's services. Without an address nobody is asked.
#pragma once

#include "engine/device/Http.h"

namespace Korvane::Services {

enum class WWWLoaderResultStatus { Success, Fail };

struct WWWLoaderResult {
    WWWLoaderResultStatus status = WWWLoaderResultStatus::Fail;
    std::string result; // what was answered, or what went wrong

    bool IsSuccess() const { return status == WWWLoaderResultStatus::Success; }
};

namespace WWWLoader {

// A GET, or with a form a POST of its fields. The time-out counts whole seconds.
Engine::Task<WWWLoaderResult> Load(std::string link, float breakTime, std::optional<Engine::HttpForm> postData = {});
// The same for a server of one's own certificate, which has to be as good as any other.
Engine::Task<WWWLoaderResult> LoadUntrusted(std::string link, float breakTime,
                                            std::optional<Engine::HttpForm> postData = {});

} // namespace WWWLoader
} // namespace Korvane::Services
