// A decoration that the player can try on. The first card of each group stands for none: as the place was before.
#pragma once

#include "Game/Data/Decorations/DecorationsInfo.h"
#include "engine/scene/References.h"

namespace Engine {
class Button;
class Icon;
class Shape;
} // namespace Engine
namespace Game::Controller {
class DecorationsController;
}
namespace Game::View {
class ModuleDecoratorView;
}

namespace Game::UI {

class Badge;

class DecorationCard final : public Engine::Component {
public:
    static constexpr int Default = -1; // the position of the card for none

    // The card for none belongs to no collection.
    void Follow(const Data::DecorationGroupInfo& ofGroup, const Data::DecorationCollection* itsCollection,
                const Data::DecorationInfo& shown, int itsPosition, View::ModuleDecoratorView& itsView);
    Engine::Event<DecorationCard*> OnPressed;

    const Data::DecorationGroupInfo& Group() const { return group; }
    const Data::DecorationInfo& Decoration() const { return decoration; }
    // None for what belongs to a usual one: only the others are worth a word.
    const Data::DecorationCollection* SpecialCollection() const;
    int Position() const { return position; }
    bool IsAvailable() const;
    // Whether the place looks like that, also while another one is tried on.
    bool IsApplied() const;

    // The card that was pressed last is highlighted.
    void UpdateState(bool isPressed);
    // The place shows it, but nothing is saved.
    void ShowPreview();

    static void Describe(Engine::Description<DecorationCard>& d);

private:
    void Press();

    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Icon> icon, collectionIcon;
    Engine::Ref<Engine::Shape> background;
    Engine::Ref<Engine::SceneObject> defaultText, lockBadge, selectedBadge, pressed;
    Engine::Ref<Badge> newBadge;
    Controller::DecorationsController* decorations = nullptr;

    Data::DecorationGroupInfo group;
    const Data::DecorationCollection* collection = nullptr;
    Data::DecorationInfo decoration;
    int position = Default;
    View::ModuleDecoratorView* view = nullptr;
};

} // namespace Game::UI
