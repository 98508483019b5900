/*
 * Sends one HTTP request and turns its outcome into a status with a text, so that callers read
 * failures from the result.
 */
#include "packages/publisher-services/Platform/WWWLoader.h"

#include "engine/runtime/Program.h"

namespace Korvane::Services {

using namespace Engine;

AcceptAllCertificatesHandler::AcceptAllCertificatesHandler() {
    Log::Warning("Every server's certificate is checked, also where somebody asked for another way.");
}

// The parameters are taken by value because the coroutine keeps them while it waits; a reference
// could outlive the caller's string.
Task<WWWLoaderResult> WWWLoader::Load(std::string link, float breakTime, std::optional<HttpForm> postData,
                                      bool useCustomCertHandler) {
    // This only calls the handler into being, which logs its warning. The request below is the
    // same with or without it.
    if (useCustomCertHandler)
        Program::Part<AcceptAllCertificatesHandler>();
    if (link.empty())
        co_return WWWLoaderResult{WWWLoaderResultStatus::Fail, "Nobody named an address."};
    HttpRequest request(std::move(link), breakTime, std::move(postData));
    const HttpResponse response = co_await Program::Part<Http>().Send(std::move(request));
    if (!response.IsSuccess())
        co_return WWWLoaderResult{WWWLoaderResultStatus::Fail, response.error};
    co_return WWWLoaderResult{WWWLoaderResultStatus::Success, response.body};
}

Task<WWWLoaderResult> WWWLoader::LoadUntrusted(std::string link, float breakTime, std::optional<HttpForm> postData) {
    return Load(std::move(link), breakTime, std::move(postData), true);
}

} // namespace Korvane::Services
