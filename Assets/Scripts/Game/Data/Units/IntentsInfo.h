// What units may be up to, as players see it.
#pragma once

#include "Core/NamedInfos.h"
#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

class IntentInfo : public Core::Info<IntentId> {
public:
    std::string icon; // above the unit's head

    static void Describe(Engine::Description<IntentInfo>& d);
};

class IntentsInfo final : public Engine::Asset {
public:
    // None for an intent that nobody described.
    const IntentInfo* TryGet(IntentId* id) const { return named.TryGet(id); }

    static void Describe(Engine::Description<IntentsInfo>& d);

protected:
    void OnEnable() override { named.Recache(*this, intents); }

private:
    std::vector<IntentInfo> intents;
    Core::NamedInfos<IntentInfo> named;
};

} // namespace Game::Data
