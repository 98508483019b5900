#include "packages/persistence/Storage.h"

#include "packages/persistence/VersionMigrator.h"

namespace Korvane::Persistence {

Storage& Storage::InitBegin() {
    if (isInitialized)
        throw std::logic_error("Storage is initialized already");
    slotsFactory.version = version;
    return *this;
}

Storage& Storage::AddDistributor(std::shared_ptr<Distributor> distributor) {
    distributors.push_back(std::move(distributor));
    return *this;
}

Storage& Storage::AddMigrator(std::shared_ptr<VersionMigrator> migrator) {
    const int from = migrator->FromVersion();
    if (!migrators.emplace(from, std::move(migrator)).second)
        throw std::invalid_argument("Version " + std::to_string(from) + " has a migrator already.");
    return *this;
}

void Storage::InitEnd() {
    slotSerializer.emplace(securityKey);
    slotSerializer->preferSecure = int(security) & int(SecurityBehaviour::Release);
    std::string message = "Progress distributing is started for:";
    for (size_t i = 0; i < distributors.size(); ++i) {
        Distributor& distributor = *distributors[i];
        distributor.SetState(std::make_unique<State>(slotsFactory, *slotSerializer, distributor), int(i));
        distributor.OnStateLoaded.AddListener(this, &Storage::AddState);
        distributor.OnErrorOccurred.AddListener(this, [this](Distributor::Error error) {
            OnError(error);
            trouble.Set(error);
        });
        distributor.Start();
        message += distributor.IsPrimary() ? " Primary" : " Secondary";
    }
    Engine::Log::Info(message);
}

void Storage::AddState(State& loaded) {
    states.push_back(&loaded);
    if (!state && loaded.Source().IsPrimary()) {
        state = &loaded;
        loaded.Source().SetWritable(true);
        isInitialized.Set(true);
    } else
        Engine::Log::Error("Storage: Multiple states resolution is not implemented");
    OnStatesChanged(states);
}

void Storage::Describe(Engine::Description<Storage>& d) {
    d.Bases<Engine::Asset>();
    d.Authored<&Storage::version, &Storage::securityKey, &Storage::security>();
}

} // namespace Korvane::Persistence
