// The filled part of a bar: covers as much of its parent's width as the amount says.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Engine {

class Fill : public InterfaceComponent {
public:
    void SetAmount(float newAmount);

    static void Describe(Description<Fill>& d);

protected:
    void OnCreate() override;

private:
    float amount = 1; // from 0 to 1
};

} // namespace Engine
