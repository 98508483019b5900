// Gives the entries of a list in a random order.
#pragma once

#include "engine/runtime/Program.h"

#include <algorithm>
#include <optional>
#include <random>
#include <vector>

namespace Game::Data {
class ModuleId;
}

namespace Korvane::FSM {

// Chance of its own: shuffling doesn't change what else happens in the game. It follows from the game's seed all the
// same.
struct ShufflerChance {
    std::minstd_rand next{uint32_t(Engine::Program::Current().Options().seed)};
};

template <class T>
class Shuffler {
public:
    // The same order again and again, even when the list has changed, unless it is to be shuffled each time.
    std::vector<T> Schuffler(const std::vector<T>& inputList, bool alwaysShuffling) {
        if (!result || alwaysShuffling) {
            result = inputList;
            std::ranges::shuffle(*result, Engine::Program::Part<ShufflerChance>().next);
        }
        return *result;
    }

private:
    std::optional<std::vector<T>> result;
};

class ShufflerModuleIds final : public Shuffler<Game::Data::ModuleId*> {};

} // namespace Korvane::FSM
