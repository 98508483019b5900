// Which windows there are, by the templates that they are made from.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/scene/Template.h"

#include <map>
#include <vector>

namespace Core {

class ModalsInfo : public Engine::Asset {
public:
    // Shown when the game starts, at the bottom of the stack.
    const Engine::Template& InitialModal() const { return initialModal; }
    int ModalsOrderMin() const { return modalsOrderMin; }
    int ModalsOrderDelta() const { return modalsOrderDelta; }

    // The window whose topmost object has a component of exactly that class. When there are several, the one that is
    // named after the class; none when there is no such one.
    const Engine::Template* Find(const Engine::Class& behaviour) const;

    static void Describe(Engine::Description<ModalsInfo>& d);

protected:
    void OnEnable() override;

private:
    Engine::Template initialModal;
    std::vector<Engine::Template> modals; // when none are named, all others below Templates/Modals
    int modalsOrderMin = 1000;            // the lowest window is drawn at that order
    int modalsOrderDelta = 100;
    std::map<std::string, const Engine::Template*> uniqueBehaviouredModals; // by the class's name without namespaces
};

} // namespace Core
