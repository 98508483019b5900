// Something that a location can research.
#pragma once

#include "Game/Data/Research/ResearchIds.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/Lifetime.h"

namespace Game::Data {

class IResearchInfo : public Engine::Trackable {
public:
    virtual Data::LocationId* LocationId() const = 0;
    virtual Data::ResearchGroup* ResearchGroup() const = 0;
    // Under this name its timer runs, and its level is saved.
    virtual std::string ResearchId() const = 0;
    // The translation keys of its title and of a longer text.
    virtual std::string LocalizeKey() const = 0;
    virtual std::string AdditionalLocalizeKey() const = 0;
    // The first is for what has levels, the second for what has none; the other one throws.
    virtual Engine::TimeSpan GetDuration(int level) const = 0;
    virtual Engine::TimeSpan GetDuration() const = 0;

    static void Describe(Engine::Description<IResearchInfo>&) {}
};

} // namespace Game::Data
