#include "Core/Remote/RemoteBalanceController.h"

#include "Core/Remote/FirebaseRemoteData.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Words.h"
#include "packages/publisher-services/Analytics/FirebaseAnalytics.h"
#include "packages/publisher-services/Platform/RemoteConfigClient.h"

namespace Core {

using Engine::Log;
using Korvane::Services::FirebaseAnalytics;
using Korvane::Services::RemoteConfigClient;

constexpr double TimeOut = 5;

void FirebaseRemoteData::FetchData(const std::string& keyConfig, const std::string& value) {
    if (keyConfig == key)
        OnData(value);
}

void FirebaseRemoteData::OnData(const std::string&) {
    Log::Error("Override FetchData to interpret received data");
}

std::map<std::string, std::string> RemoteBalanceSlot::Configs() const {
    std::map<std::string, std::string> texts;
    for (const auto& [key, text] : configs)
        texts[key] = text->Value();
    return texts;
}

RemoteBalanceController::RemoteBalanceController(RemoteBalanceSlot& slot, Engine::Scope& scope)
    : slot(slot), scope(scope) {
    auto& config = FirebaseAnalytics::TheRemoteConfig();
    if (config.isFetched) {
        RemoteFetch().Forget();
        return;
    }
    config.OnFetched.AddListener(this, [this] { RemoteFetch().Forget(); });
    UpdateLater().Forget();
}

Engine::Task<> RemoteBalanceController::UpdateLater() {
    co_await Engine::Delay(TimeOut, Engine::Clock::Unscaled);
    UpdateData();
}

Engine::Task<> RemoteBalanceController::RemoteFetch() {
    Log::Info("Start fetch Firebase ...");
    auto& client = Engine::Program::Part<RemoteConfigClient>();
    co_await client.FetchAndActivate();
    Log::Info(Engine::Format("RemoteConfigFetchStatus {0}", FirebaseAnalytics::TheRemoteConfig().status));
    for (const auto& [key, text] : client.Active()) {
        if (Engine::IsBlank(text)) {
            Log::Error("Error data " + key + "   " + text);
            continue;
        }
        slot.SetConfig(key, text);
        Log::Info("Save new json config key " + key + " ---> data " + text);
    }
    UpdateData();
}

void RemoteBalanceController::UpdateData() {
    FirebaseAnalytics::TheRemoteConfig().OnFetched.RemoveListeners(this);
    const auto texts = slot.Configs();
    for (FirebaseRemoteData* const reader : scope.All<FirebaseRemoteData>())
        if (const auto text = texts.find(reader->Key()); text != texts.end())
            reader->FetchData(text->first, text->second);
    isFetchComplete.Set(true);
}

void FirebaseRemoteData::Describe(Engine::Description<FirebaseRemoteData>& d) {
    d.Bases<Asset>();
    d.Authored<&FirebaseRemoteData::key>();
}

void RemoteBalanceSlot::Describe(Engine::Description<RemoteBalanceSlot>& d) {
    d.Bases<Slot>();
    d.Saved("configs", &RemoteBalanceSlot::configs);
}

void RegisterRemote() {
    Engine::Class::Register<FirebaseRemoteData, RemoteBalanceSlot>();
}

} // namespace Core
