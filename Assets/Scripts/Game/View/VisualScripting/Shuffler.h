// Gives the entries of a list in a random order.
#pragma once

#include <algorithm>
#include <optional>
#include <random>
#include <vector>

namespace Game::Data {
class ModuleId;
}

namespace Korvane::FSM {

template <class T>
class Shuffler {
public:
    // The same order again and again, even when the list has changed, unless it is to be shuffled each time.
    std::vector<T> Schuffler(const std::vector<T>& inputList, bool alwaysShuffling) {
        if (!result || alwaysShuffling) {
            result = inputList;
            // Chance of its own: shuffling doesn't change what else happens in the game.
            std::ranges::shuffle(*result, std::minstd_rand(std::random_device()()));
        }
        return *result;
    }

private:
    std::optional<std::vector<T>> result;
};

class ShufflerModuleIds final : public Shuffler<Game::Data::ModuleId*> {};

} // namespace Korvane::FSM
