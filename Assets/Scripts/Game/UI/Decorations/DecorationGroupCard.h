// One place that can be decorated, with the cards of all that fits there.
#pragma once

#include "Game/Data/Decorations/DecorationsInfo.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Engine {
class Button;
class Icon;
} // namespace Engine
namespace Game::Controller {
class DecorationsController;
}
namespace Game::View {
class CameraController;
class ModuleDecoratorView;
} // namespace Game::View
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class DecorationBadge;
class DecorationCard;

class DecorationGroupCard final : public Engine::Component {
public:
    // Makes the cards below that object.
    void Follow(const Data::DecorationGroupInfo& followed, View::ModuleDecoratorView& itsView,
                Engine::SceneObject& cardParent);
    Engine::Event<DecorationGroupCard*> OnPressed;
    // A card of the group was pressed.
    Engine::Event<> OnCardPressed;

    const Data::DecorationGroup* Group() const { return info.group; }
    // Shows the cards of the group, and the place itself in the upper half of the screen.
    void SetPressed(bool isPressed);
    // The one that was pressed last.
    DecorationCard& PressedCard() const { return *pressedCard; }
    // The place keeps what is tried on.
    void Apply();
    void HidePreview();

    static void Describe(Engine::Description<DecorationGroupCard>& d);

private:
    void AddCard(const Data::DecorationCollection* collection, const Data::DecorationInfo& decoration, int position,
                 Engine::SceneObject& parent);
    void Press(DecorationCard* card);
    void UpdateCards();

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Korvane::Localization::LocalizeText> label; // its name, seen while it is pressed; may be left out
    Engine::Ref<DecorationBadge> badge;
    Engine::Template cardPrefab;
    Controller::DecorationsController* decorations = nullptr;
    View::CameraController* cameraController = nullptr;

    Data::DecorationGroupInfo info;
    View::ModuleDecoratorView* view = nullptr;
    std::vector<DecorationCard*> cards;
    DecorationCard* pressedCard = nullptr;
};

} // namespace Game::UI
