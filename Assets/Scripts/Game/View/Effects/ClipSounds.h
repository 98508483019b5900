// Sounds for what happens in the clips of the animator on the same object: a foot comes down, somebody yawns.
//
//     "ClipSounds": {"sounds": [{"events": ["LeftFoot", "RightFoot"], "clips": ["Sounds/Step1", "Sounds/Step2"]}]}
#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Sound;
}

namespace Game::View {

class ClipSounds final : public Engine::Component {
public:
    // "isNews": it is heard everywhere, not only where one looks.
    static void Describe(Engine::Description<ClipSounds>& d);

protected:
    void OnCreate() override;

private:
    struct Heard {
        std::vector<std::string> events;
        std::vector<Engine::Sound*> clips; // in turn
        size_t next = 0;
        static void Describe(Engine::Description<Heard>& d);
    };
    void Play(const std::string& event);

    std::vector<Heard> sounds;
    bool isNews = false;
};

} // namespace Game::View
