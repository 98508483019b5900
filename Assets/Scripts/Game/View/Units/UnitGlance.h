// Lets a unit turn its head to who passes close by, or is tapped by the player, for a moment, as long as it has nothing
// better to look at. It stands beside the unit's animator, whose numbers "Look" and "LookRight" turn the head to the
// left and to the right.
#pragma once

#include "engine/scene/AnimationClip.h"
#include "engine/scene/Component.h"
#include "engine/scene/References.h"

namespace Engine {
class Animator;
}

namespace Game::View {

class UnitAnimatorController;
class UnitsView;
class UnitView;

class UnitGlance final : public Engine::Component {
public:
    // "during": it also looks up from these clips.
    static void Describe(Engine::Description<UnitGlance>& d);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void LookAtTapped(UnitView* tapped);
    bool IsFree() const;
    // The nearest who is on his way and in front; none when nobody is.
    UnitView* WhoPasses() const;
    // In degrees, to the left.
    float AngleTo(const UnitView& other) const;
    void Look(float degrees);

    std::vector<Engine::AnimationClip*> during;
    UnitsView* unitsView = nullptr; // injected
    Engine::Animator* animator = nullptr;
    UnitAnimatorController* controller = nullptr;
    UnitView* unit = nullptr;
    Engine::Ref<UnitView> other;
    double due = 0; // when it looks for somebody, or away from him
};

} // namespace Game::View
