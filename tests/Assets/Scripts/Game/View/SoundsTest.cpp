// What is heard of the place: its people, boats and rooms.
#include "Actor.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/View/Modules/UsableModule.h"
#include "Location.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/scene/Animator.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace Engine;
using namespace Game::View;

static bool IsHeard() {
    std::vector<float> samples(Mixer::Rate / 5);
    Program::Part<Audio>().Mixer().Mix(samples.data(), samples.size() / 2); // what stops fades
    Program::Part<Audio>().Mixer().Mix(samples.data(), samples.size() / 2);
    return std::ranges::any_of(samples, [](float sample) { return sample != 0; });
}

TEST(InteractableSound, GoesOnAsLongAsAnybodyIsThere) {
    const Location location(R"({"ModuleView": {"id": "Bed"}, "ParamsContainer": {"params": ["UsageDuration"]},
        "UsableModule": {"mode": "Solo", "usageDurationParam": "UsageDuration", "activities": [{}, {}]},
        "kids": [{"InteractableSound": {"clips": ["Sounds/Stir"]}}]})");
    Program::Part<Audio>().Listen();
    Assets::Load<Sound>("Sounds/Stir")->Samples()->Wait();
    location.View("Bed").Module().Upgrade();
    Actor actor(location->Object().AddChild("Hero"));
    const auto begin = [&] {
        auto action = location.Find<UsableModule>()->TryStartAction(actor, Picking::Fast);
        action->isActive.Set(true);
        return action;
    };
    const auto first = begin(), second = begin();
    EXPECT_TRUE(IsHeard());
    first->Dispose();
    EXPECT_TRUE(IsHeard());
    second->Dispose();
    EXPECT_FALSE(IsHeard());
}

TEST(ClipSounds, FollowTheClip) {
    Location location(R"({"Animator": {"controller": "Animators/Boat"},
        "ClipSounds": {"isNews": true, "sounds": [{"events": ["Bell"], "clips": ["Sounds/BoatBell"]}]}})");
    Program::Part<Audio>().Listen();
    Assets::Load<Sound>("Sounds/BoatBell")->Samples()->Wait();
    location.program.Loop().Run(5);
    EXPECT_FALSE(IsHeard());
    location.Find<Animator>()->Set("IsRequested", 1);
    location.program.Loop().Run(1);
    EXPECT_FALSE(IsHeard());
    location.program.Loop().Run(1);
    EXPECT_TRUE(IsHeard());
}
