// A part of the scene that does something to whoever stands in it: the warmth by the stove. One trigger may stand for
// the areas of several modules.
#pragma once

#include "engine/scene/Collider.h"
#include "engine/scene/References.h"

namespace Game::View {

class ModuleArea;

// A component of somebody who walks about. The areas tell it where it is.
class IModuleAreaActor {
public:
    virtual ~IModuleAreaActor() = default;
    virtual void Exit(const ModuleArea& area) = 0;
    virtual void Enter(const ModuleArea& area) = 0;
};

class ModuleArea final : public Engine::Component, public Engine::TriggerListener {
public:
    // None when it stands beside no module.
    const class ModuleView* GetModuleView() const;

    void OnTriggerEnter(Engine::Collider& body) override;
    void OnTriggerExit(Engine::Collider& body) override;

    // "sourceArea": whose trigger counts for this area, too; without it, it has one of its own.
    static void Describe(Engine::Description<ModuleArea>& d);

protected:
    void OnEnable() override;

private:
    Engine::Ref<ModuleArea> sourceArea;
    std::vector<Engine::Ref<ModuleArea>> destinations; // all that this one's trigger has ever counted for
};

} // namespace Game::View
