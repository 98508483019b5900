// The same for units, which also carry things.
#pragma once

#include "Game/View/Interactions/PrefabByAnimation.h"

namespace Game::View {

class UnitPrefabByAnimation final : public PrefabByAnimation {
public:
    static void Describe(Engine::Description<UnitPrefabByAnimation>& d);

protected:
    void OnCreate() override;

private:
    Prefabs itemPrefabs;
};

} // namespace Game::View
