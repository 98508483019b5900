#include "Game/View/Effects/ParticleData.h"

#include "engine/runtime/ValueTypes.h"

namespace Game::View {

void BurstData::Describe(Engine::Description<BurstData>& d) {
    d.Authored<&BurstData::time, &BurstData::count, &BurstData::cycle, &BurstData::interval, &BurstData::probability>();
}

void ParticleEmission::Describe(Engine::Description<ParticleEmission>& d) {
    d.Authored<&ParticleEmission::rateOverTime, &ParticleEmission::rateOverDistance,
               &ParticleEmission::rateOverTimeMultiplier, &ParticleEmission::rateOverDistanceMultiplier,
               &ParticleEmission::shapeType, &ParticleEmission::shapePosition, &ParticleEmission::shapeRotation,
               &ParticleEmission::shapeScale, &ParticleEmission::alignToDirection>();
}

void ParticleData::Describe(Engine::Description<ParticleData>& d) {
    d.Bases<ParticleEmission>();
    d.Authored<&ParticleData::name, &ParticleData::localPosition, &ParticleData::scale, &ParticleData::localRotation,
               &ParticleData::burstsData, &ParticleData::children>();
}

} // namespace Game::View
