// Lets things of one kind move out of step: gives the animator on its object an "Offset" by chance.
#pragma once

#include "engine/scene/Component.h"

namespace Game::View {

class OffsetAnimatorState final : public Engine::Component {
public:
    static void Describe(Engine::Description<OffsetAnimatorState>& d);

protected:
    void OnStart() override;

private:
    float minOffset = 0, maxOffset = 1;
};

} // namespace Game::View
