// Quests about modules glide to the one that needs work, and open its window as a tap on it would. Those about people
// and talents open theirs.
#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Quests/QuestController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/UI/Quests/IEntityIndicator.h"
#include "Game/UI/Research/ResearchModal.h"
#include "Game/UI/Research/TalentsResearchModal.h"
#include "Game/UI/Schedule/ScheduleModal.h"
#include "Game/UI/Specializations/SpecializationModal.h"
#include "Game/UI/Units/UnitSummaryModal.h"
#include "Game/UI/Units/UnitsStaffModal.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Camera/CameraMoveArea.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Modules/UpgradableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/runtime/Format.h"

namespace Game::UI {
namespace {

using Data::ParamGoalInfo;
using View::ModuleView;

// What the indicators for modules have in common: Open moves the camera and then opens the window.
// The camera and its area are private, so subclasses can move the view only through Open, while
// they use location to look for modules. All three are references and must outlive the indicator.
class ModuleIndicator : public IEntityIndicator {
protected:
    ModuleIndicator(View::LocationView& location, View::CameraController& camera, View::CameraMoveArea& area)
        : location(location), camera(camera), area(area) {}

    // Above the middle, so that the window leaves it free. Once it has closed, the player sees the location from shore
    // to shore.
    void Open(ModuleView& view, ModuleView& window, Data::ModuleId* part = nullptr, int level = 0) {
        camera.SetTarget(&view.Object(), &window.Object(), Engine::Vector2{0.5f, 0.75f}, 1);
        camera.ResetState(area.Overview(view.Object().Position()));
        // A part and its level are passed on when a room opens for one of its parts; otherwise
        // they are null and 0.
        location.Interact(window, part, level);
    }

    View::LocationView& location;

private:
    View::CameraController& camera;
    View::CameraMoveArea& area;
};

// Looks for the first module that still needs work for the goal, and opens the window in which
// that work can be done.
class ModuleEntityIndicator final : public ModuleIndicator {
public:
    ModuleEntityIndicator(View::LocationView& location, View::CameraController& camera, View::CameraMoveArea& area,
                          Core::ModalsController& modals, Data::ModuleEntityInfo& info, Data::IQuestGoalInfo& goal)
        : ModuleIndicator(location, camera, area), modals(modals), info(info), goal(goal) {}

    void Show() override {
        // Only this type of goal has the numbers that NeedsWork compares, so any other one ends
        // here with a log entry.
        const auto* const wanted = dynamic_cast<const ParamGoalInfo*>(&goal);
        if (!wanted)
            return Engine::Log::Error("error cast " + Engine::Class::NameOf(typeid(ParamGoalInfo)));
        if (info.ModuleIds().empty())
            return Engine::Log::Info("Quest not found ModuleIds");
        // The ids are tried in their order, and the first match ends the search. For a Max goal of
        // 3, a module A at level 3 is passed over and B at level 1 is opened. An id without views
        // is logged, and the next one gets its turn.
        for (const Data::ModuleId* const id : info.ModuleIds()) {
            const auto& views = location.Get(id);
            if (views.empty()) {
                Engine::Log::Error(Engine::Format("Not found module view id {0}", *id));
                continue;
            }
            const auto found =
                std::ranges::find_if(views, [&](const ModuleView* view) { return NeedsWork(*view, *wanted); });
            if (found != views.end())
                return Show(**found);
            Engine::Log::Error(Engine::Format("Module {0} not found", *id));
        }
    }

private:
    // A module that is upgrading counts whatever its level. Otherwise the goal must be strictly
    // above the level: with a goal of 3, level 2 needs work and level 3 doesn't. Which number is
    // compared depends on the type: AggregatorNumber for a count, Value for a maximum. For other
    // types only the upgrade counts.
    static bool NeedsWork(const ModuleView& view, const ParamGoalInfo& goal) {
        const int level = view.State().Level();
        return view.State().IsUpgrading() ||
               (goal.Type() == ParamGoalInfo::AggregatorType::CountGreaterOrEqual && goal.AggregatorNumber() > level) ||
               (goal.Type() == ParamGoalInfo::AggregatorType::Max && goal.Value() > level);
    }

    // A part opens the window of its room; what stands in nothing yet, that of the outermost module to build first.
    void Show(ModuleView& view) {
        ModuleView* const parent = view.Parent();
        // A part has no submodules of its own and stands in a parent that can be upgraded. If that
        // parent is built, the camera goes to the part, but the window is the parent's.
        const bool isPart = parent && view.Submodules().empty() && parent->Object().Get<View::UpgradableModule>();
        if (isPart && parent->State().Level() > 0) {
            Open(view, *parent, view.Id(), view.State().Level());
            return OfferSpecialization(view, *parent);
        }
        // Climbs while the parent isn't built. For a view in a room at level 0, in a wing at level
        // 0, in a house at level 2, it stops at the wing. If the parent is built or there is none,
        // the view itself opens.
        ModuleView* first = &view;
        while (first->Parent() && first->Parent()->State().Level() <= 0)
            first = first->Parent();
        Open(*first, *first);
    }

    // Called after Open, so that this modal is asked for once the room has been opened. It needs
    // both a specialization for the id of the part and the component on the room; if one is
    // missing, the room's window is all.
    void OfferSpecialization(const ModuleView& view, const ModuleView& room) {
        const auto* const specialization = Data::SpecializationIds::TryGetOf(view.Id());
        auto* const specializations = room.Object().Get<View::ModuleSpecializations>();
        if (specialization && specializations)
            modals.Show<SpecializationModal>(specializations)->Select(specialization);
    }

    Core::ModalsController& modals;
    const Data::ModuleEntityInfo& info;
    const Data::IQuestGoalInfo& goal;
};

// To where the inventors work, and to what they can find out there.
class ModuleResearchEntityIndicator : public ModuleIndicator {
public:
    ModuleResearchEntityIndicator(View::LocationView& location, View::CameraController& camera,
                                  View::CameraMoveArea& area, Core::ModalsController& modals)
        : ModuleIndicator(location, camera, area), modals(modals) {}

    // Without a view in the location nothing happens. At level 0 only the module's own window
    // opens, and the research modal is left out until it is built.
    void Show() override {
        ModuleView* const loft = Loft();
        if (!loft)
            return;
        Open(*loft, *loft);
        if (loft->State().Level() > 0)
            modals.Show<ResearchModal>();
    }

protected:
    // The first view stands for all. Callers have to check for null, which means that the location
    // has none.
    ModuleView* Loft() const {
        const auto& lofts = location.Get(Data::ModuleIds::TryGet("EngineeringBureau"));
        return lofts.empty() ? nullptr : lofts[0];
    }

    Core::ModalsController& modals;
};

// To what they can learn, as soon as somebody has the time for it. Before that, to where it stands what is missing.
class TalentsEntityIndicator final : public ModuleResearchEntityIndicator {
public:
    TalentsEntityIndicator(View::LocationView& location, View::CameraController& camera, View::CameraMoveArea& area,
                           Core::ModalsController& modals, Controller::ResearchController& research,
                           Controller::UnitsController& units)
        : ModuleResearchEntityIndicator(location, camera, area, modals), research(research), units(units) {}

    void Show() override {
        const ModuleView* const loft = Loft();
        // Research in the talents group doesn't count as busy; only research outside it sends the
        // player to the general modal.
        const bool isBusy = research.IsAnyResearching() && !research.IsAnyResearching(Data::ResearchGroups::Talents());
        if (loft && loft->State().Level() > 0 && !isBusy && !units.Get(Data::UnitIds::TryGet("Researcher")).empty())
            modals.Show<TalentsResearchModal>()->HighlightCheapest();
        else
            ModuleResearchEntityIndicator::Show();
    }

private:
    const Controller::ResearchController& research;
    const Controller::UnitsController& units;
};

// To where people are hired, or to the guest who is the next to go home.
class UnitsEntityIndicator final : public IEntityIndicator {
public:
    UnitsEntityIndicator(View::UnitsView& units, const Data::RecoveryInfo& recovery, Core::ModalsController& modals,
                         Data::UnitsEntityInfo& info, Data::IQuestGoalInfo& goal)
        : units(units), recovery(recovery), modals(modals), info(info), goal(goal) {}

    // Three outcomes: no group whose exits the goal counts leads to the staff, a group with
    // somebody in it leads to that unit, and a group with nobody to show leads to the schedule. A
    // goal of another type matches no group, so it leads to the staff too.
    void Show() override {
        const auto* const wanted = dynamic_cast<const ParamGoalInfo*>(&goal);
        const auto& groups = info.UnitsGroups();
        const auto counts = [&](const auto* group) { return wanted && group->exitsCountParam == wanted->ParamId(); };
        const auto leaving = std::ranges::find_if(groups, counts);
        if (leaving == groups.end())
            modals.Show<UnitsStaffModal>();
        else if (View::UnitView* const next = NextToLeave(**leaving))
            modals.Show<UnitSummaryModal>(next);
        else
            modals.Show<ScheduleModal>();
    }

private:
    // Picks the unit with the least recovery still missing. One at 70 of 100 lacks 30 and one at
    // 40 of 50 lacks 10, so the second is chosen. A unit without the param counts as 0.
    View::UnitView* NextToLeave(const Data::UnitsGroup& group) const {
        // A copy, so that erasing leaves the list of the location untouched.
        auto views = units.UnitViews();
        std::erase_if(views, [&](const auto* view) { return !view->IsPersistent() || !view->IsContained(group); });
        const auto missing = [&](const View::UnitView* view) {
            const auto* const recovered = view->Unit().TryGetParam(recovery.recoveryParam);
            return view->RecoveryThreshold() - (recovered ? recovered->Value() : 0);
        };
        // The empty braces keep the usual comparison, and missing gives the value to compare. An
        // empty list yields its end, hence the null.
        const auto next = std::ranges::min_element(views, {}, missing);
        return next == views.end() ? nullptr : *next;
    }

    const View::UnitsView& units;
    const Data::RecoveryInfo& recovery;
    Core::ModalsController& modals;
    const Data::UnitsEntityInfo& info;
    const Data::IQuestGoalInfo& goal;
};

} // namespace

// Makes the indicator that fits the entity of the quest, or returns null if no type is registered
// for it; DailyQuestUI then shows no second button. The entity info is dereferenced at once, so
// the quest must have one.
std::shared_ptr<IEntityIndicator> IndicatorOf(const Controller::QuestController& quest, Engine::Scope* container) {
    if (!IndicatorFactory::Knows(*quest.Info().EntityInfo()))
        return nullptr; // goals about films, money and visits lead nowhere
    // The child scope adds the quest's own info and goal to what the container offers, so that the
    // constructors receive those of this quest. The indicators keep references to them, so both
    // must live at least as long.
    Engine::Scope child(container);
    child.Instance(quest.Info().EntityInfo());
    child.Instance(quest.Info().GoalInfo());
    return IndicatorFactory::Resolve(child);
}

// Has to run before the first IndicatorOf, which returns null for types it doesn't find here. A
// new kind of entity needs its own pair.
void RegisterIndicators() {
    IndicatorFactory::Register<Data::ModuleEntityInfo, ModuleEntityIndicator>();
    IndicatorFactory::Register<Data::ModuleEntityResearchInfo, ModuleResearchEntityIndicator>();
    IndicatorFactory::Register<Data::TalentsEntityInfo, TalentsEntityIndicator>();
    IndicatorFactory::Register<Data::UnitsEntityInfo, UnitsEntityIndicator>();
}

} // namespace Game::UI
