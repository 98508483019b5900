#include "Game/Data/Research/ResearchRecord.h"

#include "engine/runtime/Class.h"

namespace Game::Data {

void ResearchRecord::SaveResearch(const std::string& researchId) {
    const auto count = researches.GetOrAdd(researchId);
    count->Set(count->Value() + 1);
}

void ResearchRecord::Describe(Engine::Description<ResearchRecord>& d) {
    d.Saved("researches", &ResearchRecord::researches);
    d.Saved("finishedResearches", &ResearchRecord::finished).OmitDefault();
}

} // namespace Game::Data
