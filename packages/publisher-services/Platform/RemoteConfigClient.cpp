/*
 * Downloads a JSON object of texts from the address that SettingsSDK gives and makes it the active
 * set once the whole answer has been read.
 */
#include "packages/publisher-services/Platform/RemoteConfigClient.h"

#include "engine/runtime/Json.h"
#include "engine/runtime/Log.h"
#include "packages/publisher-services/Platform/SettingsSDK.h"
#include "packages/publisher-services/Platform/WWWLoader.h"

namespace Korvane::Services {

Engine::Task<bool> RemoteConfigClient::FetchAndActivate() {
    const std::string address = SettingsSDK::Address("remoteConfig");
    if (address.empty())
        co_return true;
    const WWWLoaderResult answer = co_await WWWLoader::Load(address, 10);
    try {
        // A failed request takes the same way out as unreadable JSON: it is logged, and the caller
        // gets false.
        if (!answer.IsSuccess())
            throw std::runtime_error(answer.result);
        // Filled apart from active, so that a throw halfway leaves the former texts whole.
        Texts texts;
        // A value that isn't a text is kept as its JSON.
        for (const auto& [key, text] : Engine::Json::Parse(answer.result, "the remote configuration").Members())
            texts.Set(key, text.IsText() ? text.AsText() : text.Dump());
        active = std::move(texts);
        co_return true;
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "The remote configuration can't be had");
        co_return false;
    }
}

} // namespace Korvane::Services
