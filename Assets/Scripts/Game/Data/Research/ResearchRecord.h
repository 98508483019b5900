// How many steps of each research are done in a location.
#pragma once

#include "packages/helpers/Reactive/ReactiveDictionary.h"

namespace Engine {
template <class T>
class Description;
}

namespace Game::Data {

class ResearchRecord {
public:
    using Steps = Korvane::Helpers::ReactiveDictionary<std::string, Korvane::Helpers::ReactiveValue<int>>;

    const Steps& Researches() const { return researches; }
    // One more step of it.
    void SaveResearch(const std::string& researchId);
    void ClearResearches() { researches.Clear(); }

    static void Describe(Engine::Description<ResearchRecord>& d);

private:
    Steps researches;
};

} // namespace Game::Data
