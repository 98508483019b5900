// The outermost scope of the game: it makes every configuration asset below Resources/Infos known by its class, and
// owns what is saved.
//
// Settings of a run: "autosavePeriod" in seconds, "saves" as "plain" or "enciphered".
#pragma once

#include "engine/scene/ScopeObject.h"

namespace Korvane::Persistence {
class LocalDistributor;
class Storage;
} // namespace Korvane::Persistence

namespace Game::Data {

class DataScope final : public Engine::ScopeObject {
public:
    static void Describe(Engine::Description<DataScope>& d);

protected:
    void Configure(Engine::Scope& scope) override;

private:
    void StartStorage(Korvane::Persistence::Storage& storage);

    double autosavePeriod = 30; // seconds
    std::shared_ptr<Korvane::Persistence::LocalDistributor> distributor;
};

} // namespace Game::Data
