// Moves the model of its object: plays the clips that its controller chooses by named numbers. It runs without a
// display; whoever shows the model asks for the clips.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/scene/Component.h"
#include "engine/scene/Figure.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

// What an animator plays when. In every layer the first state whose condition holds plays; higher layers lie over lower
// ones and move only the joints that their clips know.
class AnimatorController : public Asset {
public:
    struct State {
        std::string name;
        AnimationClip* clip = nullptr;
        std::string when; // a number of the animator that must be above `above`; empty: always
        float above = 0;
        std::string speed;  // a number that the speed is multiplied with
        std::string offset; // a number from 0 to 1: where in the clip it begins
        float fade = 0.15f; // seconds from the state before
        int layer = 0;
        // The state that takes over when the clip has ended, as long as this one's condition holds: who has lain down
        // sleeps.
        std::string next;
        static void Describe(Description<State>& d);
    };

    std::vector<State> states;
    // None when there is no such state.
    const State* Find(std::string_view name) const;
    static void Describe(Description<AnimatorController>& d);

protected:
    void OnEnable() override;
};

class Animator final : public Component {
public:
    // The name of an event in the clip that plays.
    Event<std::string> OnClipEvent;
    // A state of that name begins (true) or ends (false).
    Event<std::string, bool> OnState;

    const AnimatorController* Controller() const { return controller.get(); }
    // Numbers and replaced clips stay.
    void SetController(std::shared_ptr<AnimatorController> newController);

    // What was never set is 0; truth is 1.
    float Get(std::string_view number) const;
    void Set(std::string_view number, float value) { Find(number).Set(value); }

    // A number for those who set it in every frame: they look it up once. It ends with its animator.
    class Number {
    public:
        operator float() const { return *value; }
        void Set(float newValue);
        // Glides there and gets nearly there within the damping time.
        void SetDamped(float newValue, float dampingSeconds, float passedSeconds);

    private:
        friend class Animator;
        Animator* animator = nullptr;
        float* value = nullptr;
    };
    Number Find(std::string_view number);

    // Plays another clip wherever the controller names this one; none puts the controller's own back.
    void Replace(const AnimationClip& clip, AnimationClip* by);
    // How far a layer above the lowest one counts, from 0 to 1. At first it counts fully.
    void SetLayerWeight(int layer, float weight);

    // What plays now, to pose a figure with.
    std::vector<PosedClip> Clips() const;
    // The name of the state that plays in a layer; empty when there is none.
    std::string StateOf(int layer = 0) const;

    static void Describe(Description<Animator>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Playing {
        const AnimationClip* clip = nullptr;
        float seconds = 0;
        float Phase() const;
    };
    // A state of the controller with the numbers that it asks for; none where it names none.
    struct Candidate {
        const AnimatorController::State* state;
        const float *when, *speed, *offset;
    };
    struct Layer {
        std::string chosen;                                   // the first state whose condition holds
        std::string state;                                    // that one, or what has followed it
        const Candidate *first = nullptr, *playing = nullptr; // the same two; none under a new controller
        Playing now, before;
        float fade = 0, faded = 0; // seconds in all, seconds passed
        float weight = 1;

        bool IsFollowed() const; // the clip has ended, and another state comes next
    };

    void Advance();
    void LookUpNumbers();
    const Candidate* FindCandidate(std::string_view name) const;
    void Choose(int number, Layer& layer);
    const AnimationClip* ClipOf(const AnimatorController::State& state) const;

    std::shared_ptr<AnimatorController> controller;
    std::map<std::string, float, std::less<>> numbers; // none leaves
    std::vector<Candidate> candidates;                 // in the controller's order, as soon as it has begun to play
    std::map<const AnimationClip*, AnimationClip*> replaced;
    std::map<int, Layer> layers;
    bool mayChoose = true; // something that decides which states play has changed
};

} // namespace Engine
