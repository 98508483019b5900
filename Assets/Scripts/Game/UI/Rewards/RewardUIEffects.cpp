/*
 * Breaks a reward into its money, finds the authored effect for each by name, and turns the amount
 * into a number of coins. A coroutine sends these off one after the other towards the target that
 * the provider has for the name, and their landings can set off particles. Amounts as texts have
 * their own authored list and their own coroutine. Both coroutines run unawaited and point into
 * the authored lists, so those lists mustn't change while something is under way. Targets are held
 * by Ref and tested again after each wait, since they can be destroyed meanwhile.
 */
#include "Game/UI/Rewards/RewardUIEffects.h"

#include "Core/Audio/AudioController.h"
#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "Game/UI/Rewards/RewardTextView.h"
#include "Game/UI/Rewards/RewardUIEffectsCanvas.h"
#include "engine/canvas/Rectangle.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Random.h"
#include "engine/scene/Tween.h"

#include <algorithm>
#include <cmath>

namespace Game::UI {

using namespace Engine;

namespace {

// The first match wins if a name occurs twice. The result points into the vector and lasts only as
// long as its elements stay where they are.
template <class T>
const T* Find(const std::vector<T>& all, const std::string& name) {
    const auto found = std::ranges::find(all, name, &T::Name);
    return found == all.end() ? nullptr : &*found;
}

Tween FlyTo(Rectangle& area, Vector2 target, double seconds) {
    // Goes by screen position because the area and its target can have different parents and
    // anchors.
    return Tween::To(&area, &Rectangle::ScreenPosition, &Rectangle::SetScreenPosition, target, seconds)
        .SetEase(Ease::OutSine);
}

void Shrink(Rectangle& area, double seconds) {
    Tween::Scale(area.Object(), {0, 0, 1}, seconds).SetEase(Ease::OutSine);
}

} // namespace

void RewardUIEffects::Spawn(const Core::IRewardController* reward) {
    if (!reward)
        return;
    // Rewards other than money are passed over without a sign.
    const auto spawn = [this](const Core::IRewardInfo& info) {
        if (const auto* const money = dynamic_cast<const Core::MoneyRewardInfo*>(&info))
            Spawn(*money->Money(), 1, false);
    };
    // Unpacked one level deep: a complex reward inside another isn't money and so shows nothing.
    if (const auto* const complex = dynamic_cast<const Core::ComplexRewardInfo*>(&reward->Info()))
        for (const auto& info : complex->RewardInfos())
            spawn(*info);
    else
        spawn(reward->Info());
}

void RewardUIEffects::Spawn(const Core::IMoney& money, double multiplier, bool isSpawnRewardText) {
    const auto* const param = dynamic_cast<const Data::MoneyParam*>(&money);
    // The id of a parameter goes before the currency, so the effects have to be authored under
    // that name.
    const std::string name = param && param->id ? param->id->Name() : std::string(money.Currency());
    const double amount = money.Amount() * multiplier;
    Spawn(name, amount);
    if (isSpawnRewardText)
        SpawnText(name, amount);
}

void RewardUIEffects::Spawn(const std::string& paramName, double amount) {
    const Effect* const effect = Find(rewardEffects, paramName);
    const double count = effect ? effect->trailParticle.CountFor(amount) : 0;
    // At the default limit, amounts of zero or less give no positive count, and neither particles
    // nor sound follow.
    if (count > 0)
        SpawnParticles(effect, count).Forget();
}

// Up to the limit there is one particle for each costPerUnit, and beyond it the count grows by the
// logarithm. With a limit of 10 and a cost of 1, an amount of 4 gives 4, 10 gives 10 + ln 1 = 10,
// and 100 gives 10 + ln 91 = 14.5. costPerUnit must be above 0.
double RewardUIEffects::TrailParticle::CountFor(double amount) const {
    const double whole = std::nearbyint(amount / costPerUnit);
    const double count = whole < limit ? whole : limit + std::log(whole + 1 - limit);
    // A small amount still shows: 0.3 rounds to 0 but gets one particle.
    return count <= 0 && amount > 0 ? 1 : count;
}

Task<> RewardUIEffects::SpawnParticles(const Effect* effect, double count) {
    const Ref<Rectangle> target = targetProvider->GetTarget(effect->Name());
    if (!target)
        co_return;
    // Once for the whole swarm, and only if there is a target to fly to.
    MakeFor(effect->riseParticles);
    if (audioController)
        audioController->PlaySound(effect->sound);
    // Shared by the coins of this call. The last of them land after the coroutine has ended, so it
    // can't be a local of it.
    const auto hasLanded = std::make_shared<bool>(false);
    // A fractional count is rounded up by the comparison: 14.5 makes 15 coins. If the target goes
    // away, the rest are not sent.
    for (int i = 0; i < count && target; i++) {
        Fly(*effect, *target, hasLanded);
        // A spawnRatio of 20 means 0.05 seconds between two coins.
        co_await Delay(1 / effect->trailParticle.spawnRatio);
    }
}

void RewardUIEffects::Fly(const Effect& effect, Rectangle& target, const std::shared_ptr<bool>& hasLanded) {
    constexpr float Spread = 100; // units
    Rectangle& coin = Make(effect.trailParticle.prefab);
    const Quaternion direction = Quaternion::About({0, 0, 1}, Random::Range(0.0f, 360.0f));
    // The cube root draws the coins outwards: a random value of 0.125 already lies 50 units from
    // the middle.
    const Vector3 offset = direction * Vector3{Spread * std::cbrt(Random::Value()), 0, 0};
    coin.anchoredPosition = coin.anchoredPosition + Vector2{offset.x, offset.y};

    // Shrinking, tumbling and flight take the same time, so the coin has shrunk to nothing just as
    // it arrives.
    const double seconds = effect.trailParticle.lifetime;
    Shrink(coin, seconds);
    const Vector3 tumbled{float(Random::Range(-180, 180)), 0, float(Random::Range(-270, 270))};
    Tween::Turn(coin.Object(), Quaternion::Turn(tumbled), seconds);
    const auto land = [this, &effect, hasLanded, coin = Ref<Rectangle>(&coin), target = Ref<Rectangle>(&target)] {
        // Comes before the return, so the coin goes even if no landing is shown.
        coin->Object().Destroy();
        // The exchange yields the old value and stores the new one. With shouldSpawnOnce the first
        // coin reads false and leaves true, which stops the later ones; without it the value stays
        // false and each coin gets a landing. A lost target is tested first and doesn't use up the
        // one landing.
        if (!target || std::exchange(*hasLanded, *hasLanded || effect.landingParticles.shouldSpawnOnce))
            return;
        if (Rectangle* const landing = MakeFor(effect.landingParticles))
            landing->SetScreenPosition(target->ScreenPosition());
    };
    // The goal is read at departure, so a target that moves isn't followed, whereas the landing
    // particles take its position on arrival.
    FlyTo(coin, target.ScreenPosition(), seconds).OnComplete(this, land);
}

void RewardUIEffects::SpawnText(const std::string& paramName, double amount) {
    if (const RewardTextData* const data = Find(rewardTextDatas, paramName))
        SpawnTextAsync(data, amount).Forget();
}

Task<> RewardUIEffects::SpawnTextAsync(const RewardTextData* data, double amount) {
    const Ref<Rectangle> target = targetProvider->GetTarget(data->Name());
    if (!target)
        co_return;
    const Ref<Rectangle> text = &Make(data->prefab);
    text->Object().Get<RewardTextView>()->SetReward(amount);
    // The text stands still for a second before it leaves.
    co_await Delay(1);
    if (target && text) {
        Shrink(*text, data->scaleDuration);
        // Only the flight is awaited. If scaleDuration is longer than moveDuration, the text is
        // destroyed before it has shrunk fully.
        co_await FlyTo(*text, target->ScreenPosition(), data->moveDuration).Finish();
    }
    // Reached without a target too, so that the text doesn't stay behind on the canvas.
    if (text)
        text->Object().Destroy();
}

Rectangle& RewardUIEffects::Make(const Template& prefab) {
    return prefab.Make(canvas->Object(), container).GetOrAdd<Rectangle>();
}

Rectangle* RewardUIEffects::MakeFor(const Particle& particle) {
    if (!particle.prefab)
        return nullptr;
    Rectangle& made = Make(particle.prefab);
    // The caller may place the rectangle right away but mustn't keep it, as it is destroyed after
    // its lifetime.
    Tween::Sequence(&made).AppendInterval(particle.lifetime).AppendCall(&made, [&made] { made.Object().Destroy(); });
    return &made;
}

bool RewardUIEffects::IsAnyFlying() const {
    // Counts whatever lies on the canvas, including texts and rising or landing particles. A
    // permanent child there would make this true for good.
    return !canvas->Object().Children().empty();
}

const std::string& RewardUIEffects::Subject::Name() const {
    return paramId ? paramId->Name() : paramName;
}

void RewardUIEffects::Subject::Describe(Description<Subject>& d) {
    d.Authored<&Subject::paramName, &Subject::paramId>();
}
void RewardUIEffects::Particle::Describe(Description<Particle>& d) {
    d.Authored<&Particle::prefab, &Particle::lifetime>();
}
void RewardUIEffects::TrailParticle::Describe(Description<TrailParticle>& d) {
    d.Bases<Particle>();
    d.Authored<&TrailParticle::limit, &TrailParticle::costPerUnit, &TrailParticle::spawnRatio>();
}
void RewardUIEffects::LandingParticle::Describe(Description<LandingParticle>& d) {
    d.Bases<Particle>();
    d.Authored<&LandingParticle::shouldSpawnOnce>();
}
void RewardUIEffects::Effect::Describe(Description<Effect>& d) {
    d.Bases<Subject>();
    d.Authored<&Effect::sound, &Effect::riseParticles, &Effect::trailParticle, &Effect::landingParticles>();
}
void RewardUIEffects::RewardTextData::Describe(Description<RewardTextData>& d) {
    d.Bases<Subject>();
    d.Authored<&RewardTextData::prefab, &RewardTextData::scaleDuration, &RewardTextData::moveDuration>();
}

void RewardUIEffects::Describe(Description<RewardUIEffects>& d) {
    d.Bases<Component>();
    d.Authored<&RewardUIEffects::rewardEffects, &RewardUIEffects::rewardTextDatas>();
    d.Injected(&RewardUIEffects::targetProvider);
    // Not required: SpawnParticles checks for it and flies without a sound if there is none.
    d.Injected(&RewardUIEffects::audioController, false);
    d.Injected(&RewardUIEffects::canvas, &RewardUIEffects::container);
}

} // namespace Game::UI
