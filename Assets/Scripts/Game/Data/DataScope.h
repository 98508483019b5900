// The outermost scope of the game: it makes every configuration asset known by its class, and owns what is saved.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/DateTime.h"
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
    void StartStorage();

    std::vector<std::shared_ptr<Engine::Asset>> infos;
    std::shared_ptr<Korvane::Persistence::Storage> storage;
    int autoSavePeriod = 30; // seconds
    std::shared_ptr<Korvane::Persistence::LocalDistributor> distributor;
};

} // namespace Game::Data
