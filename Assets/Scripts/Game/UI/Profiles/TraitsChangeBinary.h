// Turns one trait into the other and is gone: the old icon tumbles away while the new one swings in.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Graphic;
}
namespace Game::Controller {
class ProfileController;
}
namespace Game::Data {
class TraitId;
}

namespace Game::UI {

class TraitsChangeBinary final : public Engine::Component {
public:
    // From A to B, or back.
    void Animate(bool showB);

    // "traitA", "traitB"; "iconA" stands where the shown one is, "iconBBack" where the hidden one is; "iconBFront"
    // covers it and fades; "duration" in seconds.
    static void Describe(Engine::Description<TraitsChangeBinary>& d);

protected:
    void OnStart() override;

private:
    // How an icon stands. Mirrored ones lean to the other side.
    struct Pose {
        Engine::Vector3 scale;
        float turn = 0; // degrees
        float y = 0;

        static Pose Of(const Engine::Graphic& icon);
        void Apply(Engine::Graphic& icon, bool mirror) const;
        void Animate(Engine::Graphic& icon, float duration, bool mirror) const;
    };

    void Hide();

    Data::TraitId *traitA = nullptr, *traitB = nullptr;
    Engine::Ref<Engine::Graphic> iconA, iconBBack, iconBFront;
    float duration = 0.6f;
    Engine::Ref<Controller::ProfileController> profile; // injected
    Pose showedA, hiddenB;
};

} // namespace Game::UI
