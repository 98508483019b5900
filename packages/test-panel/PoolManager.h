// Objects to be used again and again. It never runs out: where none is free, it makes another.
#pragma once

#include <functional>
#include <vector>

namespace FastPool {

// A T has a ResetStateObject(), called when it comes back.
template <class T>
class PoolManager {
public:
    // Makes that many in advance; the first one made is the first one given.
    PoolManager(int countObjects, std::function<T*()> objectGenerator) : objectGenerator(std::move(objectGenerator)) {
        for (int i = 0; i < countObjects; i++)
            inactiveObjects.insert(inactiveObjects.begin(), this->objectGenerator());
    }

    // The one that came back last.
    T* Pop() {
        if (inactiveObjects.empty())
            return objectGenerator();
        T* const object = inactiveObjects.back();
        inactiveObjects.pop_back();
        return object;
    }
    void Push(T* poolObject) {
        poolObject->ResetStateObject();
        inactiveObjects.push_back(poolObject);
    }

private:
    std::function<T*()> objectGenerator;
    std::vector<T*> inactiveObjects; // the last one goes first
};

} // namespace FastPool
