// A placed module as players see it: a room, a piece of equipment. It shows the module's level, blinks when a screen
// points at it, and passes taps on.
//
// The object's direct children are its level views: child 1 belongs to level 1, child 2 to level 2, and so on. One with
// a ModuleLevelView decides itself when it is seen; any other is there as soon as the module is built.
#pragma once

#include "Game/View/Modules/Highlight.h"
#include "Game/View/Modules/ModuleViewEntity.h"
#include "engine/runtime/Callback.h"

namespace Game::Controller {
class ModuleController;
class ModuleState;
} // namespace Game::Controller
namespace Game::Data {
class StyleInfo;
}

namespace Game::View {

class LocationView;

class ModuleView : public ModuleViewEntity {
public:
    // Called by the location when it has found the module behind this view. The object takes the module's name.
    void Init(LocationView& location, Controller::ModuleController& controller);
    // Known from then on. Who only asks what it is and how far it is built takes the state.
    Controller::ModuleController& Module() const;
    Controller::ModuleState& State() const;
    bool IsOwned() const;

    // The nearest module above; none for a module that stands in no other.
    ModuleView* Parent() const { return parent; }
    const std::vector<ModuleView*>& Submodules() const { return submodules; }
    // Modules that this one's effects reach besides those above it.
    std::vector<ModuleView*> ForceEffectModuleViews() const;

    // A highlighted module that isn't built yet shows its first level.
    bool IsHighlighted() const { return isHighlighted; }
    void SetHighlighted(bool highlighted);
    // Brings what is seen up to date.
    void UpdateView();

    // Lets the view of a level appear; then calls back, if that view has a ScaleTween.
    void ShowEffect(int level, const Engine::Callback<void()>& onEndEffect = {});
    // The same for the present level, for events in files.
    void PlayEffect();
    // Takes the view of a level away until ShowEffect.
    void HideLevelView(int level);

    void OnPointerClick(const Engine::Touch& touch) override;

    // Besides "id" and "rect": "forceEffectModules", a list of paths, may be left out.
    static void Describe(Engine::Description<ModuleView>& d);

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void UpdateLevelViews(int level);
    void EnableObstacles(bool areEnabled) const;
    // None outside the levels that have a view of their own.
    Engine::SceneObject* LevelView(int level) const;

    std::vector<Engine::Ref<ModuleView>> forceEffectModules;
    Data::StyleInfo* styleInfo = nullptr; // injected

    ModuleView* parent = nullptr;
    std::vector<ModuleView*> submodules;
    std::vector<Engine::Ref<Engine::SceneObject>> views;
    Controller::ModuleController* module = nullptr;
    LocationView* locationView = nullptr;
    bool isHighlighted = false;
    Highlight highlight;
};

} // namespace Game::View
