#include "Game/View/Effects/ParticleSystem.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Random.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Game::View {

using Engine::Random;
using Engine::Vector3;

constexpr float Shrinking = 0.3f; // the last seconds of a particle

Engine::Task<> ParticleSystem::PlayAsync() {
    float time = 0;
    for (const Burst& burst : bursts) {
        if (burst.time > time)
            co_await Engine::Delay(burst.time - time);
        time = burst.time;
        for (int i = 0; i < burst.count; i++)
            Throw();
    }
}

void ParticleSystem::Throw() {
    const float angle = Random::Range(0.f, 2 * Engine::Pi);
    const Vector3 aside{std::cos(angle), 0, std::sin(angle)};
    Engine::SceneObject& object = Object().AddChild("Particle");
    object.SetLocalPosition(aside * (radius * std::sqrt(Random::Value())));
    auto& view = object.Add<Engine::ModelView>();
    view.SetModel(Korvane::Helpers::GetRandom(models));
    view.clip = clip;
    view.phase = Random::Value();
    const Vector3 velocity = aside * (spread * Random::Value()) + Vector3{0, speed.GetRandom(), 0};
    particles.push_back({&object, velocity, size.GetRandom(), lifetime.GetRandom()});
}

void ParticleSystem::OnFrame() {
    const float seconds = float(Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled));
    for (Particle& particle : particles) {
        particle.remaining -= seconds;
        particle.velocity.y -= gravity * seconds;
        Engine::SceneObject& object = *particle.object;
        object.SetLocalPosition(object.LocalPosition() + particle.velocity * seconds);
        const float shown = particle.size * std::clamp(particle.remaining / Shrinking, 0.f, 1.f);
        object.SetLocalScale({shown, shown, shown});
        if (particle.remaining <= 0)
            object.Destroy();
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.remaining <= 0; });
}

void ParticleSystem::Burst::Describe(Engine::Description<Burst>& d) {
    d.Authored<&Burst::time, &Burst::count>();
}

void ParticleSystem::Describe(Engine::Description<ParticleSystem>& d) {
    d.Bases<Component>();
    d.Authored<&ParticleSystem::models, &ParticleSystem::clip, &ParticleSystem::bursts, &ParticleSystem::radius,
               &ParticleSystem::speed, &ParticleSystem::spread, &ParticleSystem::gravity, &ParticleSystem::lifetime,
               &ParticleSystem::size>();
}

} // namespace Game::View
