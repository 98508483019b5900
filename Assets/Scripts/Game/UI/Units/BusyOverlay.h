// Shows over a unit's head how far it is with what it does, what that does it good, and whom it waits for.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/scene/Template.h"

#include <memory>

namespace Engine {
class Fill;
}
namespace Game::Controller {
class IParam;
}
namespace Game::Data {
class ParamId;
class RecoveryInfo;
} // namespace Game::Data
namespace Game::View {
class IAction;
class IActionWithProgress;
class UnitView;
class Usage;
} // namespace Game::View

namespace Game::UI {

class UnitOverlayElement;

class BusyOverlay final : public Engine::Component {
public:
    // "waitingUI", "warningUI", "progressUI" with its "fill", and "generatorsUI" with a bar made from "necessityUI" in
    // "generatorsPlace" for each of the "generators" that the unit gains or loses; without a list, for all of them.
    static void Describe(Engine::Description<BusyOverlay>& d);

protected:
    void OnStart() override;
    void OnDestroy() override { ForgetAction(); }

private:
    struct Signs {
        bool generators = false, progress = false, warning = false, waiting = false;
    };

    void AddGenerator(Data::ParamId* id);
    void RemoveGenerator(Data::ParamId* id);
    void SetAction(const std::shared_ptr<View::IAction>& newAction);
    void ForgetAction();
    void UpdateProgress(float progress);
    void UpdateState();
    bool IsFull(const Data::ParamId* id) const;
    Signs GetSigns(bool hasBars) const;
    bool IsProgressShown() const;
    bool NeedsOthers() const;

    Engine::Ref<UnitOverlayElement> waitingUI, warningUI, progressUI, generatorsUI;
    Engine::Ref<Engine::Fill> fill;
    Engine::Ref<Engine::SceneObject> generatorsPlace;
    Engine::Template necessityUI;
    std::vector<Data::ParamId*> generators;
    const Data::RecoveryInfo* recoveryInfo = nullptr; // injected
    Engine::Ref<View::UnitView> unitView;             // injected

    Engine::OrderedMap<const Data::ParamId*, Engine::Ref<Engine::SceneObject>> paramGenerators;
    // What the unit is doing, and the same as what it is besides.
    std::shared_ptr<View::IAction> action;
    View::IActionWithProgress* actionWithProgress = nullptr;
    View::Usage* usage = nullptr;
};

} // namespace Game::UI
