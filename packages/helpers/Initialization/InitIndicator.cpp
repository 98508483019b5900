/*
 * Keeps one set of initialized indicators for the program, by address, and raises the indicator's
 * own event on each call. An entry left behind by a destroyed indicator would make a new one at
 * that address look initialized.
 */
#include "packages/helpers/Initialization/InitIndicator.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Program.h"

#include <set>

namespace Korvane::Helpers {

using Engine::Log;

namespace {
struct Indicators {
    std::set<const IInitIndicator*> initialized;
};
} // namespace

void InitIndicator::SetInitialized(IInitIndicator& indicator, bool isInitialized) {
    auto& initialized = Engine::Program::Part<Indicators>().initialized;
    const std::string name = Engine::Class::NameOf(typeid(indicator));
    if (!isInitialized)
        initialized.erase(&indicator);
    else if (initialized.insert(&indicator).second)
        Log::Info(name + " is initialized");
    else
        Log::Warning(name + " is initialized again");
    // Comes after the set has changed, so listeners that ask IsInitialized get the new answer.
    indicator.OnInitialized()(isInitialized);
}

bool InitIndicator::IsInitialized(const IInitIndicator& indicator) {
    return Engine::Program::Part<Indicators>().initialized.contains(&indicator);
}

} // namespace Korvane::Helpers
