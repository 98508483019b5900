// A small game's saved records, and a run of that game on a folder.
#pragma once

#include "engine/runtime/Program.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/LocalDistributor.h"
#include "packages/persistence/Storage.h"

namespace Korvane::Persistence {

struct PurseSlot : Slot {
    Helpers::ReactiveValue<int> coins;
    Helpers::ReactiveDictionary<std::string, Helpers::ReactiveValue<double>> items;
    std::vector<int> days;

    // Each field is described under a quoted name separate from the member's own, so the two can
    // differ, as "Coins" and coins do.
    static void Describe(Engine::Description<PurseSlot>& d) {
        d.Bases<Slot>();
        d.Saved("Coins", &PurseSlot::coins);
        d.Saved("Items", &PurseSlot::items);
        d.Saved("Days", &PurseSlot::days);
    }
};

struct RoomSlot : Slot {
    Helpers::ReactiveValue<int> level;

    static void Describe(Engine::Description<RoomSlot>& d) {
        d.Bases<Slot>();
        d.Saved("Level", &RoomSlot::level);
    }
};

// Members are built in the order of their declaration: program, storage, local, then told, before
// the constructor's body runs. The program therefore exists before the storage is made, and it is
// destroyed after the two shared pointers held here.
struct Game {
    explicit Game(const std::filesystem::path& folder, bool useThreading = false, std::string_view key = "secret",
                  SecurityBehaviour security = SecurityBehaviour::Release)
        : program({.saveFolder = folder}),
          local(Engine::Make<LocalDistributor>(10, ".slot", std::filesystem::path(), useThreading)) {
        // The key and the security behaviour are set before InitBegin, so the storage has both by
        // the time slots and the distributor are added.
        Engine::FromJson(*storage, Engine::Json::Object{{"securityKey", key}}, Engine::Form::Authored);
        storage->SetSecurity(security);
        // Errors are kept in the order in which they are reported, so a test can compare the whole
        // sequence.
        storage->OnError.AddListener(local.get(), [this](Distributor::Error error) { told.push_back(error); });
        storage->InitBegin().AddSlot<PurseSlot>().AddNamedSlot<RoomSlot>().AddDistributor(local).InitEnd();
    }

    PurseSlot& Purse() { return *storage->GetState()->Get<PurseSlot>(); }
    RoomSlot& Room(const std::string& name) { return *storage->GetState()->Get<RoomSlot>(name); }

    Engine::Program program;
    std::shared_ptr<Storage> storage = Engine::Make<Storage>();
    std::shared_ptr<LocalDistributor> local;
    std::vector<Distributor::Error> told;
};

} // namespace Korvane::Persistence
