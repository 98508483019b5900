// Objects to be used again and again. The pool never runs out: where none is free, it makes another.
#pragma once

#include <functional>
#include <vector>

namespace FastPool {

class IPoolable {
public:
    virtual ~IPoolable() = default;

    // The next one that is free. Only the pool looks at it.
    IPoolable* NextInactiveObject = nullptr;
    // Called when it comes back.
    virtual void ResetStateObject() = 0;
};

// The free ones hang in a chain, each at the one before.
template <std::derived_from<IPoolable> T>
class PoolManager {
public:
    // Makes that many in advance; the first one made is the first one given.
    PoolManager(int countObjects, std::function<T*()> objectGenerator) : objectGenerator(std::move(objectGenerator)) {
        IPoolable** end = &firstInactiveObject;
        for (int i = 0; i < countObjects; i++) {
            *end = this->objectGenerator();
            end = &(*end)->NextInactiveObject;
        }
    }

    // The one that came back last.
    T* Pop() {
        if (!firstInactiveObject)
            return objectGenerator();
        return static_cast<T*>(std::exchange(firstInactiveObject, firstInactiveObject->NextInactiveObject));
    }
    void Push(T* poolObject) {
        poolObject->ResetStateObject();
        poolObject->NextInactiveObject = std::exchange(firstInactiveObject, poolObject);
    }

private:
    std::function<T*()> objectGenerator;
    IPoolable* firstInactiveObject = nullptr;
};

} // namespace FastPool
