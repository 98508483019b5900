// The doctor's round: once a day his boat fetches everybody who has collapsed. Two porters carry each of them away.
#pragma once

#include "Game/View/Units/Porters.h"
#include "Game/View/Units/UnitsDeliveryViewBase.h"
#include "engine/runtime/DateTime.h"

namespace Core {
template <class TMessage>
class IMessageSender;
}
namespace Engine {
class AnimationClip;
}
namespace Game::Controller {
class JobController;
class NecessitiesController;
class ScheduleController;
class UnitController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class GameMessage;
class NecessityStateMessage;
} // namespace Game::Data

namespace Game::View {

class UnitsView;

class FatalUnitsRemovalView final : public UnitsDeliveryViewBase {
public:
    // By the location's clock. DateTime::Max() when nobody will come.
    Engine::DateTime NextArriveTime() const { return nextArriveTime; }
    // The porters that are about.
    std::vector<Engine::SceneObject*> Removers() const;

    // "deathAnimation" while a patient waits for the porters, "patientAnimation" on the litter; "looks";
    // "noFatalsMessage" and "anyFatalsMessage".
    static void Describe(Engine::Description<FatalUnitsRemovalView>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnArrived() override;

private:
    class Farewell;
    void CheckArrive(Controller::JobController* job);
    void UpdateNextTime();
    Engine::Task<> CatchUpAsync();
    Engine::Task<> CollectAllAsync();
    Engine::Task<> CollectAsync(Engine::Ref<Controller::UnitController> unit, Engine::Ref<UnitView> view, double later);

    static void Lie(const UnitView& patient, Engine::AnimationClip* clip);

    Engine::AnimationClip* deathAnimation = nullptr;
    Engine::AnimationClip* patientAnimation = nullptr;
    Porters::Looks looks;
    std::shared_ptr<Data::NecessityStateMessage> noFatalsMessage, anyFatalsMessage;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::NecessitiesController* necessities = nullptr;
    Controller::UnitsController* units = nullptr;
    UnitsView* unitsView = nullptr;
    Engine::Ref<Controller::ScheduleController> schedule; // may end before the scene does
    Core::IMessageSender<Data::GameMessage>* gameMessages = nullptr;

    Engine::DateTime nextArriveTime;
    Engine::Task<> catchingUp;
    std::vector<Engine::Ref<Engine::SceneObject>> removers;
};

} // namespace Game::View
