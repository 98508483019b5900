#include "Game/View/Effects/ParticleSystem.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Random.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Game::View {

using Engine::Quaternion;
using Engine::Random;
using Engine::Vector3;

constexpr float Shrinking = 0.3f; // the last seconds of a particle

void ParticleSystem::Play() {
    std::erase_if(running, [](const Engine::Task<>& burst) { return burst.IsDone(); });
    for (const BurstData& burst : bursts)
        running.push_back(BurstAsync(burst));
    emitting = duration;
    lastPlace = Object().Position();
}

bool ParticleSystem::IsPlaying() const {
    return emitting > 0 || !particles.empty() || !std::ranges::all_of(running, &Engine::Task<>::IsDone);
}

void ParticleSystem::Tune(const std::vector<ParticleData>& settings) {
    const auto own = std::ranges::find(settings, Object().name, &ParticleData::name);
    if (own == settings.end())
        return;
    Object().SetLocalPosition(own->localPosition);
    Object().SetLocalRotation(own->localRotation);
    Object().SetLocalScale(own->scale);
    static_cast<ParticleEmission&>(*this) = *own;
    bursts = own->burstsData;
    for (const Engine::SceneObject* const child : Object().Children())
        if (auto* const system = child->IsActive() ? child->Get<ParticleSystem>() : nullptr)
            system->Tune(own->children);
}

Engine::Task<> ParticleSystem::BurstAsync(BurstData burst) {
    if (burst.time > 0)
        co_await Engine::Delay(burst.time);
    for (int cycle = 0; cycle < burst.cycle; cycle++) {
        if (cycle > 0)
            co_await Engine::Delay(burst.interval);
        if (Random::Value() <= burst.probability)
            for (int i = 0; i < burst.count; i++)
                Throw();
    }
}

void ParticleSystem::Emit(float seconds) {
    const Vector3 place = Object().Position();
    due += rateOverTime * rateOverTimeMultiplier * std::min(seconds, emitting) +
           rateOverDistance * rateOverDistanceMultiplier * (place - lastPlace).Length();
    lastPlace = place;
    emitting -= seconds;
    for (; due >= 1; due--)
        Throw();
}

// Anywhere in a disc, a ball or a box that reaches 1 from its middle.
static Vector3 PlaceIn(ParticleEmission::Shape shape) {
    const auto side = [] { return Random::Range(-1.f, 1.f); };
    for (;;) {
        const Vector3 place{side(), shape == ParticleEmission::Shape::Circle ? 0 : side(), side()};
        if (shape == ParticleEmission::Shape::Box || Dot(place, place) <= 1)
            return place;
    }
}

void ParticleSystem::Throw() {
    const Quaternion turn = Quaternion::Turn(shapeRotation);
    const Vector3 start = PlaceIn(shapeType);
    const Vector3 aside = Vector3{start.x, 0, start.z}.Normalized();
    const Vector3 velocity = turn * (aside * (spread * Random::Value()) + Vector3{0, speed.GetRandom(), 0});

    Engine::SceneObject& object = Object().AddChild("Particle");
    object.SetLocalPosition(shapePosition + turn * (start * shapeScale * radius));
    if (alignToDirection) {
        const float rise = std::atan2(velocity.y, std::hypot(velocity.x, velocity.z));
        object.SetLocalRotation(
            Quaternion::Turn(Vector3{-rise, std::atan2(velocity.x, velocity.z), 0} / Engine::Radians));
    }
    auto& view = object.Add<Engine::ModelView>();
    view.SetModel(Korvane::Helpers::GetRandom(models));
    view.clip = clip;
    view.phase = Random::Value();
    particles.push_back({&object, velocity, size.GetRandom(), lifetime.GetRandom()});
}

void ParticleSystem::OnFrame() {
    const float seconds = float(Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled));
    if (emitting > 0)
        Emit(seconds);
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

void ParticleSystem::Describe(Engine::Description<ParticleSystem>& d) {
    d.Bases<Component, ParticleEmission>();
    d.Authored<&ParticleSystem::models, &ParticleSystem::clip, &ParticleSystem::bursts, &ParticleSystem::duration,
               &ParticleSystem::radius, &ParticleSystem::speed, &ParticleSystem::spread, &ParticleSystem::gravity,
               &ParticleSystem::lifetime, &ParticleSystem::size>();
}

} // namespace Game::View
