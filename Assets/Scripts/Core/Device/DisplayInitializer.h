// Says how many frames a second the game wants, and when the screen may go dark.
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class DisplayInitializer : public Engine::Component {
public:
    enum class SleepMode { SystemSetting = -2, NeverSleep = -1, Custom = 0 };

    // Seconds, or one of the modes as a number.
    int SleepTime() const { return sleepMode == SleepMode::Custom ? customSleepTimeout : int(sleepMode); }

    static void Describe(Engine::Description<DisplayInitializer>& d);

protected:
    void OnEnable() override;

private:
    SleepMode sleepMode = SleepMode::SystemSetting;
    int customSleepTimeout = 60; // seconds
    int frameRate = -1;          // -1: as the screen has it
};

} // namespace Core
