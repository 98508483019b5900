// Celebrates what is new: the location itself, a room that has opened, an area that was invented, a talent that was
// learnt. One window comes after the other, the most important first, each as soon as nothing else covers the HUD and
// no brawl is on, which it would hide. After a return, the window with what the resort has earned comes before them.
#pragma once

#include "Core/Modals/ModalArguments.h"
#include "Game/UI/Modals/Stage.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <optional>

namespace Core {
class CanvasModal;
class ModalsController;
} // namespace Core
namespace Game::Controller {
class BattlesController;
class ResearchController;
} // namespace Game::Controller
namespace Game::Data {
class IResearchInfo;
class LocationId;
class ModuleId;
class TalentId;
} // namespace Game::Data
namespace Game::View {
class LocationView;
class ModuleView;
} // namespace Game::View

namespace Game::UI {

class BankUI;
class RewardUIEffects;

class CongratulationUI final : public Engine::Component {
public:
    // The smaller the number, the earlier it comes.
    struct CongratulationInfoBase {
        int priority = 0;
        Engine::Template modalInfo;

        static void Describe(Engine::Description<CongratulationInfoBase>& d);
    };
    struct CongratulationModule : CongratulationInfoBase {
        std::vector<Data::ModuleId*> modulesCongratulations;

        static void Describe(Engine::Description<CongratulationModule>& d);
    };
    struct CongratulationArea : CongratulationInfoBase {
        std::vector<Data::ModuleId*> areasCongratulations;

        static void Describe(Engine::Description<CongratulationArea>& d);
    };
    struct CongratulationTalent : CongratulationInfoBase {
        std::vector<Data::TalentId*> ignoreTalents;

        static void Describe(Engine::Description<CongratulationTalent>& d);
    };
    struct CongratulationLocation : CongratulationInfoBase {
        std::vector<Data::LocationId*> locationsCongratulations;

        static void Describe(Engine::Description<CongratulationLocation>& d);
    };
    // Something waits to be celebrated, and no lesson keeps windows back. Whoever wants to explain it comes after that.
    bool IsAnyDue() const;

    static void Describe(Engine::Description<CongratulationUI>& d);

protected:
    void OnStart() override;

private:
    struct Waiting {
        const CongratulationInfoBase* kind;
        Core::ModalArguments arguments;
    };

    // Whether the player has never been here.
    bool IsLocationNew() const;
    void OnResearchEnd(const Data::IResearchInfo* research);
    void Add(const CongratulationInfoBase& kind, Core::ModalArguments arguments);
    void ShowNext();
    Engine::Task<> ShowNextAsync(Engine::CancellationToken);
    bool IsAnyBrawl() const;
    bool IsHudFree() const;

    CongratulationModule congratulationModule;
    CongratulationArea congratulationArea;
    CongratulationTalent congratulationTalent;
    CongratulationLocation congratulationLocation;
    // Injected.
    View::LocationView* locationView = nullptr;
    Core::ModalsController* modals = nullptr;
    BankUI* bankUI = nullptr;
    Controller::BattlesController* battles = nullptr;
    Controller::ResearchController* research = nullptr;
    Stage* stage = nullptr;
    RewardUIEffects* rewards = nullptr;

    std::vector<Waiting> queue;
    Core::CanvasModal* shown = nullptr;
    std::optional<Stage::Turn> turn; // of what is shown
    Engine::CancellationSource opening{Lifetime()};
};

} // namespace Game::UI
