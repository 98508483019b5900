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

// What stands at the door for servers with a certificate of one's own. In spite of its name it lets nobody in whom the
// others wouldn't, and says so when it is first needed.
class AcceptAllCertificatesHandler {
public:
    AcceptAllCertificatesHandler();
};

namespace WWWLoader {

// A GET, or with a form a POST of its fields. The time-out counts whole seconds.
Engine::Task<WWWLoaderResult> Load(std::string link, float breakTime, std::optional<Engine::HttpForm> postData = {},
                                   bool useCustomCertHandler = false);
// With the AcceptAllCertificatesHandler.
Engine::Task<WWWLoaderResult> LoadUntrusted(std::string link, float breakTime,
                                            std::optional<Engine::HttpForm> postData = {});

} // namespace WWWLoader
} // namespace Korvane::Services
