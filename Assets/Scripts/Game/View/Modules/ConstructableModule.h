// A module under construction: units come and work on it, and the more they are the sooner it is finished. The building
// site is to be seen as long as something is left to do, whether or not anybody works.
#pragma once

#include "Game/Controller/Params/IParamIdsContainer.h"
#include "Game/View/Interactions/Interactable.h"
#include "Game/View/Modules/InteractableModule.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class ConstructionsController;
}
namespace Game::Data {
class ModulesInfo;
}

namespace Game::View {

class ConstructionInfo final : public ActionInfo {
public:
    static void Describe(Engine::Description<ConstructionInfo>& d);
};

class ConstructableModule final : public Interactable<ConstructionInfo, InteractableModule>,
                                  public Controller::IParamIdsContainer {
public:
    InteractionMode Mode() const override { return InteractionMode::Solo; }

    // Whether something is left to do. Units can only help then.
    bool AllowStartAction() const override;
    Engine::Event<bool> OnAllowStartActionChanged;

    // From 0 to 1.
    Korvane::Helpers::IReadOnlyReactive<float>& Progress() { return progress; }
    int ConstructorsCount() const { return int(Actions().size()); }
    // The remaining seconds times this is the time that it takes those who are at work.
    float DurationRate() const;

    std::vector<Data::ParamId*> ParamIds() const override;

    // "activities": where units work, [{"place": path}, ...]; "constructionView": the template of the building site.
    static void Describe(Engine::Description<ConstructableModule>& d);

protected:
    void OnStart() override;
    bool IsProgressing() const override { return ConstructorsCount() > 0; }
    Engine::Task<> ProgressAsync(Engine::CancellationToken token) override;
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;

private:
    Korvane::Helpers::ReactiveValue<float>& Remaining() const;
    void OnRemaining();
    void ShowSite(bool isPending);

    Engine::Template constructionTemplate;
    Controller::ConstructionsController* constructions = nullptr; // injected
    Data::ModulesInfo* modulesInfo = nullptr;                     // injected

    Engine::Ref<Engine::SceneObject> constructionView;
    Korvane::Helpers::ReactiveValue<float> progress;
    bool oldAllowStartAction = false;
};

// What one unit contributes.
class Construction final : public Action<ConstructionInfo, ConstructableModule>, public IActionWithProgress {
public:
    using Action::Action;
    Korvane::Helpers::IReadOnlyReactive<bool>& InProgress() override { return isActive; }
    Korvane::Helpers::IReadOnlyReactive<float>& Progress() override { return Interactable()->Progress(); }
};

} // namespace Game::View
