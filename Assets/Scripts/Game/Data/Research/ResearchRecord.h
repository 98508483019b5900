// How many steps of each research are done in a location.
#pragma once

#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/helpers/Reactive/ReactiveSet.h"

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

    // Those whose time is over, but whose step waits for the player.
    const Engine::OrderedSet<std::string>& Finished() const { return finished.Value(); }
    void AddFinished(const std::string& researchId) { finished.Add(researchId); }
    void RemoveFinished(const std::string& researchId) { finished.Remove(researchId); }

    static void Describe(Engine::Description<ResearchRecord>& d);

private:
    Steps researches;
    Korvane::Helpers::ReactiveSet<std::string> finished;
};

} // namespace Game::Data
