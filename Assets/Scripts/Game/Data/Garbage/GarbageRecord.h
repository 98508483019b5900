// How much garbage lies about in a location.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
template <class T>
class Description;
}

namespace Game::Data {

class GarbageRecord {
public:
    Korvane::Helpers::ReactiveValue<int> garbageCount;

    static void Describe(Engine::Description<GarbageRecord>& d);
};

} // namespace Game::Data
