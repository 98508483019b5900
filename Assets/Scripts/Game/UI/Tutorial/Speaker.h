// Who speaks in the lessons: a face for each mood, and a mouth that moves while the words run.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/References.h"

#include <string_view>

namespace Game::UI::Tutorial {

class Speaker final : public Engine::Component {
public:
    // The face of that name; a mood without a face changes nothing.
    void SetMood(std::string_view mood);
    void SetTalking(bool isTalking);

    // "faces" has one object a mood, each with its mouth at "Extra/Mouth".
    static void Describe(Engine::Description<Speaker>& d);

private:
    Engine::Task<> TalkAsync(Engine::CancellationToken);
    void SetMouth(float openness);

    Engine::Ref<Engine::SceneObject> faces;
    Engine::CancellationSource talking{Lifetime()};
};

} // namespace Game::UI::Tutorial
