// What a location's arena shows.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
template <class T>
class Description;
}

namespace Game::Data {

class ArenaRecord {
public:
    const std::string& ModeName() const { return modeName; }
    // False when it is that mode already.
    bool TrySaveMode(const std::string& mode);

    static void Describe(Engine::Description<ArenaRecord>& d);

private:
    Korvane::Helpers::ReactiveValue<std::string> modeName;
};

} // namespace Game::Data
