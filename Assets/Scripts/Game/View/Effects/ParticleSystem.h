// Throws small models into the air: stars, dust, confetti.
//
//     "ParticleSystem": {"models": ["star"], "bursts": [{"count": 12}], "speed": {"min": 2, "max": 4}}
#pragma once

#include "Game/View/Effects/ParticleData.h"
#include "engine/runtime/Task.h"
#include "engine/scene/ModelView.h"
#include "packages/helpers/Ranges/Ranges.h"

namespace Game::View {

class ParticleSystem final : public Engine::Component, public ParticleEmission {
public:
    // Throws them anew; those that still fly go on.
    void Play();
    // How many fly.
    int Count() const { return int(particles.size()); }
    // Until the last one has come down.
    bool IsPlaying() const;
    // Takes over what bears the name of its object, if anything does.
    void Tune(const std::vector<ParticleData>& settings);

    // "models": each particle is one of them; "clip": how they move by themselves; "bursts"; "duration": for how many
    // seconds its rates hold; "radius" of its shape; "speed", upwards; "spread", sideways, both in metres a second;
    // "gravity"; "lifetime" in seconds; "size". Ranges are {"min", "max"}.
    static void Describe(Engine::Description<ParticleSystem>& d);

protected:
    void OnFrame() override;

private:
    struct Particle {
        Engine::Ref<Engine::SceneObject> object;
        Engine::Vector3 velocity;
        float size, remaining; // seconds
    };

    Engine::Task<> BurstAsync(BurstData burst);
    void Emit(float seconds);
    void Throw();

    std::vector<Engine::ModelNode> models;
    Engine::AnimationClip* clip = nullptr;
    std::vector<BurstData> bursts;
    float duration = 1, radius = 0.5f, spread = 1, gravity = 5;
    Korvane::Helpers::FloatRange speed{2, 3}, lifetime{0.6f, 1}, size{0.8f, 1.2f};

    std::vector<Particle> particles;
    std::vector<Engine::Task<>> running; // the bursts
    float emitting = 0;                  // seconds for which the rates still hold
    float due = 0;                       // particles, the last one only in part
    Engine::Vector3 lastPlace;           // of the system
};

} // namespace Game::View
