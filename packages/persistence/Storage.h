// The save store: knows the kinds of slots and where they are kept, and has the state that the game plays with.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/Log.h"
#include "packages/helpers/Initialization/IInitIndicator.h"
#include "packages/helpers/Reactive/ReactiveValue.h"
#include "packages/persistence/Distributor.h"
#include "packages/persistence/JsonSlotSerializer.h"

#include <map>

namespace Korvane::Persistence {

class VersionMigrator;

// In which builds the files are enciphered.
enum class SecurityBehaviour { Never = 0, Release = 1, Debug = 2, Editor = 4, Always = 7 };

// Set up once a run:
//
//     storage.InitBegin().AddSlot<TradeSlot>().AddNamedSlot<LocationSlot>().AddDistributor(local).InitEnd();
class Storage : public Engine::Asset, public Helpers::IInitIndicator {
public:
    Engine::Event<Distributor::Error> OnError;
    // What the player should be told. Whoever has told it sets it to none.
    Helpers::ReactiveValue<Distributor::Error>& Trouble() { return trouble; }
    // Raised with every state that has been loaded, also with one that isn't adopted.
    Engine::Event<std::vector<State*>> OnStatesChanged;

    bool IsInitialized() const override { return isInitialized; }
    Engine::Event<bool>& OnInitialized() override { return isInitialized.OnChanged; }

    // The state that the game plays with; none before the store is initialized.
    State* GetState() const { return state; }
    // The slot of the state that was loaded first; none before that.
    template <std::derived_from<Slot> T>
    std::shared_ptr<T> Get(const std::string& name = "") const {
        return states.empty() ? nullptr : states.front()->Get<T>(name);
    }
    // Every state that has been loaded, and who loads them, in the order in which they came.
    const std::vector<State*>& States() const { return states; }
    const std::vector<std::shared_ptr<Distributor>>& Distributors() const { return distributors; }
    // By the version that they begin with.
    const std::map<int, std::shared_ptr<VersionMigrator>>& Migrators() const { return migrators; }
    const SlotsFactory& GetSlotsFactory() const { return slotsFactory; }
    // Set before the store is initialized, it overrules the asset.
    void SetSecurity(SecurityBehaviour behaviour) { security = behaviour; }

    // Throws std::logic_error when the store is initialized already.
    Storage& InitBegin();
    template <std::derived_from<Slot> T>
    Storage& AddSlot() {
        Engine::Log::Info("Registering unique slot: " + Engine::Class::Of<T>().Name());
        slotsFactory.Register<T>();
        return *this;
    }
    template <std::derived_from<Slot> T>
    Storage& AddNamedSlot() {
        Engine::Log::Info("Registering named slot: " + Engine::Class::Of<T>().Name());
        slotsFactory.RegisterNamed<T>();
        return *this;
    }
    Storage& AddDistributor(std::shared_ptr<Distributor> distributor);
    // Keeps it for whoever migrates a state. Throws std::invalid_argument when that version has a migrator already.
    Storage& AddMigrator(std::shared_ptr<VersionMigrator> migrator);
    // Loads. With a primary distributor the store is initialized when this returns.
    void InitEnd();

    static void Describe(Engine::Description<Storage>& d);

private:
    void AddState(State& loaded);

    int version = 0;
    std::string securityKey;
    SecurityBehaviour security = SecurityBehaviour::Release;

    SlotsFactory slotsFactory;
    std::optional<JsonSlotSerializer> slotSerializer;
    std::vector<std::shared_ptr<Distributor>> distributors;
    std::map<int, std::shared_ptr<VersionMigrator>> migrators;
    std::vector<State*> states;
    State* state = nullptr;
    Helpers::ReactiveValue<bool> isInitialized;
    Helpers::ReactiveValue<Distributor::Error> trouble{Distributor::Error::None};
};

} // namespace Korvane::Persistence
