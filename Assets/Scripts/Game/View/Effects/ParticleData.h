// How particle systems throw, and what a module changes in those of a shared effect.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Geometry.h"

namespace Game::View {

// "count" particles at once, "time" seconds after the start; "cycle" times, every "interval" seconds, each time with
// that "probability".
struct BurstData {
    float time = 0, count = 0;
    int cycle = 1;
    float interval = 0, probability = 1;

    static void Describe(Engine::Description<BurstData>& d);
};

// What comes beside the bursts, and where and whereto all of them fly.
struct ParticleEmission {
    enum class Shape { Circle, Sphere, Box };

    // Particles a second, and particles for each metre that the system moves.
    float rateOverTime = 0, rateOverDistance = 0;
    float rateOverTimeMultiplier = 1, rateOverDistanceMultiplier = 1;
    // They begin anywhere inside, and fly as it is turned.
    Shape shapeType = Shape::Circle;
    Engine::Vector3 shapePosition, shapeRotation, shapeScale{1, 1, 1}; // the rotation in degrees
    bool alignToDirection = false;                                     // whether they look where they fly

    static void Describe(Engine::Description<ParticleEmission>& d);
};

// The settings of the particle system whose object has that name, and of those right below it.
struct ParticleData : ParticleEmission {
    std::string name;
    Engine::Vector3 localPosition, scale{1, 1, 1};
    Engine::Quaternion localRotation;
    std::vector<BurstData> burstsData;
    std::vector<ParticleData> children;

    static void Describe(Engine::Description<ParticleData>& d);
};

} // namespace Game::View
