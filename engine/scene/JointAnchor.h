// Keeps its object on a joint of the model above it, whatever clips do to that: a ladle in a hand, a sign over a head.
//
//     {"name": "Hand", "JointAnchor": {"joint": "tool"}}
#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Engine {

class JointAnchor final : public Component {
public:
    static void Describe(Description<JointAnchor>& d);

protected:
    void OnLateFrame() override;

private:
    std::string joint;
};

} // namespace Engine
