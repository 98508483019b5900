// Celebrates rewards: something bursts in the middle of the screen, and what was won flies to where the HUD counts it.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class AudioController;
class IMoney;
class IRewardController;
} // namespace Core
namespace Engine {
class Rectangle;
class Scope;
class Sound;
} // namespace Engine
namespace Game::Data {
class ParamId;
}

namespace Game::UI {

class ParamsUITargetProvider;
class RewardUIEffectsCanvas;

class RewardUIEffects : public Engine::Component {
public:
    // All money that the reward consists of.
    void Spawn(const Core::IRewardController* reward);
    void Spawn(const Core::IMoney& money, double multiplier, bool isSpawnRewardText);
    // By the name of a parameter or a currency; nothing for one without an effect.
    void Spawn(const std::string& paramName, double amount);
    // The amount as a text that flies there too.
    void SpawnText(const std::string& paramName, double amount);

    // Whether some are still on their way. They stand still while the game does.
    bool IsAnyFlying() const;

    static void Describe(Engine::Description<RewardUIEffects>& d);

private:
    // What is rewarded.
    struct Subject {
        std::string paramName;
        Data::ParamId* paramId = nullptr; // in place of the name
        const std::string& Name() const;
        static void Describe(Engine::Description<Subject>& d);
    };
    struct Particle {
        Engine::Template prefab;
        float lifetime = 0; // seconds
        static void Describe(Engine::Description<Particle>& d);
    };
    struct TrailParticle : Particle {
        float limit = 10;       // from this number on there are hardly more for larger amounts
        double costPerUnit = 1; // what one particle stands for
        float spawnRatio = 20;  // particles a second
        double CountFor(double amount) const;
        static void Describe(Engine::Description<TrailParticle>& d);
    };
    struct LandingParticle : Particle {
        bool shouldSpawnOnce = false; // for the first arrival only
        static void Describe(Engine::Description<LandingParticle>& d);
    };
    struct Effect : Subject {
        Engine::Sound* sound = nullptr;
        Particle riseParticles;
        TrailParticle trailParticle;
        LandingParticle landingParticles;
        static void Describe(Engine::Description<Effect>& d);
    };
    struct RewardTextData : Subject {
        Engine::Template prefab; // has a RewardTextView
        float scaleDuration = 1, moveDuration = 1;
        static void Describe(Engine::Description<RewardTextData>& d);
    };

    Engine::Task<> SpawnParticles(const Effect* effect, double count);
    void Fly(const Effect& effect, Engine::Rectangle& target, const std::shared_ptr<bool>& hasLanded);
    Engine::Task<> SpawnTextAsync(const RewardTextData* data, double amount);
    Engine::Rectangle& Make(const Engine::Template& prefab);
    // Gone after its lifetime; none without a template.
    Engine::Rectangle* MakeFor(const Particle& particle);

    std::vector<Effect> rewardEffects;
    std::vector<RewardTextData> rewardTextDatas;
    ParamsUITargetProvider* targetProvider = nullptr;
    Core::AudioController* audioController = nullptr;
    RewardUIEffectsCanvas* canvas = nullptr;
    Engine::Scope* container = nullptr;
};

} // namespace Game::UI
