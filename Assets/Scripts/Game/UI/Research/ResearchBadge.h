// The badges that tell of researches: one when something could be researched now, one while something is. They look
// after the groups in their file, and those that they are given before they start.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Core {
class TimeController;
class TradeController;
} // namespace Core
namespace Engine {
class Fill;
}
namespace Game::Controller {
class ResearchController;
}
namespace Game::Data {
class IResearchInfo;
class ResearchGroup;
} // namespace Game::Data

namespace Game::UI {

class ResearchBadge : public Badge {
public:
    void AddTrackedGroup(Data::ResearchGroup* group);
    void RemoveTrackedGroup(const Data::ResearchGroup* group) { std::erase(trackedGroups, group); }

    static void Describe(Engine::Description<ResearchBadge>& d);

protected:
    // Those that aren't researched to the end, whatever their location.
    std::vector<const Data::IResearchInfo*> OpenResearches() const;

    Controller::ResearchController* research = nullptr; // injected

private:
    std::vector<Data::ResearchGroup*> trackedGroups;
};

class ResearchAvailableBadge final : public ResearchBadge {
public:
    static void Describe(Engine::Description<ResearchAvailableBadge>& d);

protected:
    void OnStart() override;

private:
    void Check();
    bool CanStart(const Data::IResearchInfo& info) const;

    Core::TradeController* trade = nullptr; // injected
};

class ResearchProgressBadge final : public ResearchBadge {
public:
    static void Describe(Engine::Description<ResearchProgressBadge>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Fill> progressFill;
    Core::TimeController* time = nullptr; // injected
};

} // namespace Game::UI
