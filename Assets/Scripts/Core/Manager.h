// A manager keeps one controller for each key, and tells when one comes or goes.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/OrderedMap.h"

#include <memory>
#include <vector>

namespace Core {

template <class TController>
class IManager {
public:
    virtual ~IManager() = default;
    virtual std::vector<TController*> Managed() const = 0;
    virtual Engine::Event<TController*>& OnAdded() = 0;
    // The controller has left already, but it still lives.
    virtual Engine::Event<TController*>& OnRemoved() = 0;
};

template <class TController, class TKey, class TKeysManager = void>
class Manager;

template <class TController, class TKey>
class Manager<TController, TKey, void> : public Engine::Trackable, public IManager<TController> {
public:
    std::vector<TController*> Managed() const override {
        std::vector<TController*> all;
        for (const auto& [key, controller] : managed)
            all.push_back(controller.get());
        return all;
    }
    Engine::Event<TController*>& OnAdded() override { return onAdded; }
    Engine::Event<TController*>& OnRemoved() override { return onRemoved; }

    // None when the key has no controller.
    TController* TryGet(const TKey& key) const {
        const auto* const controller = managed.Find(key);
        return controller ? controller->get() : nullptr;
    }

protected:
    // None declines the key.
    virtual std::shared_ptr<TController> TryCreateController(const TKey& key) = 0;

    void Spawn(const TKey& key) {
        const std::shared_ptr<TController> controller = TryCreateController(key);
        if (!controller)
            return;
        managed[key] = controller;
        onAdded(controller.get());
    }
    void Despawn(const TKey& key) {
        const auto* const found = managed.Find(key);
        if (!found)
            return;
        const std::shared_ptr<TController> controller = *found;
        managed.Remove(key);
        onRemoved(controller.get());
        if constexpr (requires { controller->Dispose(); })
            controller->Dispose();
    }

private:
    Engine::OrderedMap<TKey, std::shared_ptr<TController>> managed;
    Engine::Event<TController*> onAdded, onRemoved;
};

// Follows another manager, whose controllers are its keys: Manager<ProfileController, UnitController*,
// UnitsController>. Keys that are there before it are left out.
template <class TController, class TKey, class TKeysManager>
class Manager : public Manager<TController, TKey> {
protected:
    explicit Manager(TKeysManager& keysManager) : keysManager(keysManager) {
        IManager<std::remove_pointer_t<TKey>>& keys = keysManager;
        keys.OnAdded().AddListener(this, &Manager::Spawn);
        keys.OnRemoved().AddListener(this, &Manager::Despawn);
    }

    TKeysManager& keysManager;
};

} // namespace Core
