// Keeps the objects of a scene that come and go, switched off while nobody needs them.
//
//     SimplePool<Coin> coins([&](const auto& release) -> Coin& { return MakeCoin(release); }, 10);
#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <vector>

namespace Core {

template <class T>
class SimplePool : public Engine::Trackable {
public:
    // Makes a new item. What it is given brings the item back to the pool.
    using Creator = std::function<T&(const Engine::Callback<void(T*)>& release)>;

    explicit SimplePool(Creator creator, int prespawnCount = 0) : creator(std::move(creator)) {
        for (int i = 0; i < prespawnCount; ++i)
            Release(Create());
    }

    // The one that came back last, or a new one, switched on.
    T& Retain() {
        T* item = nullptr;
        while (!item && !vacants.empty()) {
            item = vacants.back().Get(); // none when its scene is gone
            vacants.pop_back();
        }
        if (!item)
            item = &Create();
        item->Object().SetActive(true);
        return *item;
    }
    void Release(T& item) {
        vacants.push_back(&item);
        item.Object().SetActive(false);
    }

private:
    T& Create() {
        return creator({this, [this](T* item) { Release(*item); }});
    }

    Creator creator;
    std::vector<Engine::Ref<T>> vacants;
};

} // namespace Core
