// Keeps an object at its natural size, however what it stands on is scaled: in every frame, or once at its start.
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class UIInvariantScale : public Engine::Component {
public:
    static void Describe(Engine::Description<UIInvariantScale>& d);

protected:
    void OnLateFrame() override;
};

class UIInvariantScaleOnStart : public Engine::Component {
public:
    static void Describe(Engine::Description<UIInvariantScaleOnStart>& d);

protected:
    void OnStart() override;

private:
    bool x = false, y = false, z = false; // the axes that it counts for
};

} // namespace Core
