// The window of the muster yard. The player chooses recruits, waits until they are trained, or pays for it, sounds the
// trumpet and sees how long their bonus lasts.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <memory>

namespace Core {
class IMoney;
class TimeController;
class TradeButton;
} // namespace Core
namespace Engine {
class Button;
class Slider;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class IParam;
class LocationController;
class RoyalMusterController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ParamBonusInfo;
class ParamInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MusterModal final : public Engine::Component {
public:
    Engine::Button* CloseButton() const { return closeButton.Get(); }
    Engine::Button* AddButton() const { return addButton.Get(); }
    Engine::SceneObject* TopPanel() const { return topPanel.Get(); }
    // One recruit more, or one less.
    void ChangeRecruits(bool increased);

    // The five states say which of the blocks are to be seen.
    static void Describe(Engine::Description<MusterModal>& d);

protected:
    void OnStart() override;

private:
    struct ModalState {
        bool shade = false, requiredStaffBlock = false, bonusIsActiveBlock = false, activationBlock = false,
             progressBlock = false, coachingBlock = false;

        void ApplyState(const MusterModal& modal) const;
        static void Describe(Engine::Description<ModalState>& d);
    };

    bool IsCoaching() const;
    // Whether recruits can be chosen now.
    bool IsHire() const;
    bool IsAvailableStaff() const;
    void ListenTimers();
    void UpdateUI();
    void UpdateState();
    void ForgetMissing();
    void StartCoaching();
    void ActivateBonus();
    void ForceCoaching(bool success);
    void ShowCoachingProgress(Engine::TimeSpan remain);
    void ShowActiveBonus();
    void ShowBonusProgress(Engine::TimeSpan remain);
    void AddCard(const Engine::Template& card, Engine::SceneObject& place, Controller::IParam& param,
                 const Data::ParamBonusInfo& info);
    const Data::ParamInfo& TimeInfo() const;

    Engine::Template bonusCard, activeBonusCard, paramLegend;
    Engine::Ref<Engine::SceneObject> bonusesParent, activeBonusParent, hintLegendPlace, topPanel;
    Engine::Ref<Korvane::Localization::LocalizeText> availableRecruitsCount, coachTime, bonusTime;
    Engine::Ref<Engine::Text> currentCoachingCount, coachingTimer, bonusTimer;
    Engine::Ref<Engine::Slider> recruitsProgress, coachingProgress, bonusProgress;
    Engine::Ref<Engine::Button> addButton, removeButton, coachingButton, bonusActivatedButton, closeButton;
    Engine::Ref<Core::TradeButton> forceButton; // with the price of a whole training
    Engine::Ref<Engine::SceneObject> shade, requiredStaffBlock, bonusIsActiveBlock, activationBlock, progressBlock,
        coachingBlock;
    Engine::Color positiveColor, negativeColor;
    ModalState coachingAvailable, coachingSession, coachingCompleted, activatedBonus, staffRequired;
    // Injected.
    Controller::LocationController* location = nullptr;
    Controller::RoyalMusterController* royalMuster = nullptr;
    Controller::UnitsController* units = nullptr;
    Engine::Scope* container = nullptr;
    Core::TimeController* time = nullptr;

    double coachingTimeValue = 0; // seconds that the next training takes
    double priceHard = 0;
};

} // namespace Game::UI
