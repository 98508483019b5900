/*
 * Makes the cards of one group and remembers which was pressed last. Follow must come first, as it
 * stores the view and fills the list of cards. SetPressed then opens or closes the group, Press
 * tries a card on, and Apply gives the module the decoration of the pressed card. These share
 * `pressedCard`, which UpdateCards turns into the highlight.
 */
#include "Game/UI/Decorations/DecorationGroupCard.h"

#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "Game/UI/Decorations/DecorationBadge.h"
#include "Game/UI/Decorations/DecorationCard.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void DecorationGroupCard::Follow(const Data::DecorationGroupInfo& followed, View::ModuleDecoratorView& itsView,
                                 Engine::SceneObject& cardParent) {
    info = followed;
    view = &itsView;
    Object().name = info.group->Name();
    icon->SetName(info.group->icon);
    Say(label, info.group->ToLocalizationId());
    badge->Follow(info);
    button->OnClick.AddListener(this, [this] { OnPressed(this); });
    // Made before the others, so `pressedCard` is set after Follow even when the group has no
    // collections.
    AddCard(nullptr, decorations->Info().defaultCardInfo, DecorationCard::Default, cardParent);
    // Positions begin at 0 again in each collection, so a position alone doesn't tell two cards of
    // the group apart.
    for (const Data::DecorationCollection* const collection : info.collection)
        for (int position = 0; position < int(collection->decorsInfo.size()); position++)
            AddCard(collection, collection->decorsInfo[size_t(position)], position, cardParent);
    UpdateCards();
}

void DecorationGroupCard::AddCard(const Data::DecorationCollection* collection, const Data::DecorationInfo& decoration,
                                  int position, Engine::SceneObject& parent) {
    DecorationCard* const card = cardPrefab.Make(parent).Get<DecorationCard>();
    card->Object().name = decoration.id->Name();
    card->Follow(info, collection, decoration, position, *view);
    card->OnPressed.AddListener(this, &DecorationGroupCard::Press);
    cards.push_back(card);
    // The first card is the fallback, and an applied one replaces it. With the cards none, A and
    // B, and B applied, it is none until B is added.
    if (!pressedCard || card->IsApplied())
        pressedCard = card;
}

void DecorationGroupCard::SetPressed(bool isPressed) {
    button->SetInteractable(!isPressed);
    if (label)
        label->Object().SetActive(isPressed);
    for (DecorationCard* const card : cards)
        card->Object().SetActive(isPressed);
    // Closing ends here and leaves `pressedCard` as it is, so the next opening previews the same
    // card again.
    if (!isPressed)
        return view->HidePreview();
    constexpr Engine::Vector2 AboveTheSheet{0.5f, 0.68f};
    cameraController->SetTarget(&view->Object(), AboveTheSheet);
    pressedCard->ShowPreview();
}

void DecorationGroupCard::Press(DecorationCard* card) {
    pressedCard = card;
    UpdateCards();
    card->ShowPreview();
    OnCardPressed();
}

void DecorationGroupCard::Apply() {
    view->DecoratorModule().Upgrade(pressedCard->Decoration().id->Name());
    // The cards read the applied decoration from the module, so this and the new preview have to
    // follow Upgrade.
    UpdateCards();
    pressedCard->ShowPreview();
}

void DecorationGroupCard::HidePreview() {
    view->HidePreview();
}

void DecorationGroupCard::UpdateCards() {
    for (DecorationCard* const card : cards)
        card->UpdateState(card == pressedCard);
}

void DecorationGroupCard::Describe(Engine::Description<DecorationGroupCard>& d) {
    d.Bases<Component>();
    d.Authored<&DecorationGroupCard::icon, &DecorationGroupCard::button, &DecorationGroupCard::label,
               &DecorationGroupCard::badge, &DecorationGroupCard::cardPrefab>();
    d.Injected(&DecorationGroupCard::decorations, &DecorationGroupCard::cameraController);
}

} // namespace Game::UI
