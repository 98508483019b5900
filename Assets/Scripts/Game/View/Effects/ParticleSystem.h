// Throws a handful of small models into the air: stars, dust, confetti.
//
//     "ParticleSystem": {"models": ["star"], "bursts": [{"count": 12}], "speed": {"min": 2, "max": 4}}
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/ModelView.h"
#include "packages/helpers/Ranges/Ranges.h"

namespace Game::View {

class ParticleSystem final : public Engine::Component {
public:
    // Throws them anew; those that still fly go on.
    void Play() { PlayAsync().Forget(); }
    // How many fly.
    int Count() const { return int(particles.size()); }

    // "models": each particle is one of them; "clip": how they move by themselves; "bursts": [{"time", "count"}], in
    // seconds after the start; "radius": how far from the middle they begin; "speed", upwards; "spread", sideways, both
    // in metres a second; "gravity"; "lifetime" in seconds; "size". Ranges are {"min", "max"}.
    static void Describe(Engine::Description<ParticleSystem>& d);

protected:
    void OnFrame() override;

private:
    struct Burst {
        float time = 0;
        int count = 0;
        static void Describe(Engine::Description<Burst>& d);
    };
    struct Particle {
        Engine::Ref<Engine::SceneObject> object;
        Engine::Vector3 velocity;
        float size, remaining; // seconds
    };

    Engine::Task<> PlayAsync();
    void Throw();

    std::vector<Engine::ModelNode> models;
    Engine::AnimationClip* clip = nullptr;
    std::vector<Burst> bursts;
    float radius = 0.5f, spread = 1, gravity = 5;
    Korvane::Helpers::FloatRange speed{2, 3}, lifetime{0.6f, 1}, size{0.8f, 1.2f};

    std::vector<Particle> particles;
};

} // namespace Game::View
