/*
 * Shows one decoration and reports when it is pressed. Follow comes first: it stores the group,
 * decoration, position and view that the other methods rely on, and fills in the parts that stay
 * the same. UpdateState sets the parts that change with the choice or the lock. The card doesn't
 * highlight itself; whoever listens to OnPressed does that through UpdateState.
 */
#include "Game/UI/Decorations/DecorationCard.h"

#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "Game/Data/Decorations/DecorationsRecord.h"
#include "Game/UI/Controls/Badge.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Shape.h"

namespace Game::UI {

void DecorationCard::Follow(const Data::DecorationGroupInfo& ofGroup, const Data::DecorationCollection* itsCollection,
                            const Data::DecorationInfo& shown, int itsPosition, View::ModuleDecoratorView& itsView) {
    group = ofGroup;
    collection = itsCollection;
    decoration = shown;
    position = itsPosition;
    view = &itsView;
    icon->SetName(decoration.icon);
    icon->Object().SetActive(position != Default);
    defaultText->SetActive(position == Default);
    collectionIcon->Object().SetActive(SpecialCollection());
    if (SpecialCollection())
        collectionIcon->SetName(collection->icon);
    // The card for none is never marked as new, and IsNew isn't asked about its position of -1,
    // neither here nor in Press.
    if (position != Default)
        newBadge->SetMissed(decorations->IsNew(group, decoration, position));
    button->OnClick.AddListener(this, &DecorationCard::Press);
}

void DecorationCard::Press() {
    if (position != Default && decorations->IsNew(group, decoration, position)) {
        decorations->Slot().SaveBadge(decoration.id->Name());
        newBadge->SetMissed(false);
    }
    // Raised after the mark is cleared, so listeners find the card no longer marked as new.
    OnPressed(this);
}

const Data::DecorationCollection* DecorationCard::SpecialCollection() const {
    return collection && collection->type != Data::CollectionType::Usual ? collection : nullptr;
}

bool DecorationCard::IsAvailable() const {
    return decorations->IsAvailable(group, position);
}

bool DecorationCard::IsApplied() const {
    // Compared by name with what the module has now. Nothing here listens for a change of it, so
    // UpdateState has to be called again after an upgrade.
    return view->DecoratorModule().DecorName().Value() == decoration.id->Name();
}

void DecorationCard::UpdateState(bool isPressed) {
    const bool isAvailable = IsAvailable();
    pressed->SetActive(isPressed);
    lockBadge->SetActive(!isAvailable);
    selectedBadge->SetActive(IsApplied());
    icon->grey = isAvailable ? 0 : 1;
    // The card for none keeps the `gift.off` box even when it is available.
    background->SetBox(isAvailable && position != Default ? "gift" : "gift.off");
}

void DecorationCard::ShowPreview() {
    // A locked card takes away the preview of the card pressed before it, rather than leaving that
    // on show.
    if (IsAvailable())
        view->ShowPreview(decoration.id->Name(), IsApplied());
    else
        view->HidePreview();
}

void DecorationCard::Describe(Engine::Description<DecorationCard>& d) {
    d.Bases<Component>();
    d.Authored<&DecorationCard::button, &DecorationCard::icon, &DecorationCard::collectionIcon,
               &DecorationCard::background, &DecorationCard::defaultText, &DecorationCard::lockBadge,
               &DecorationCard::selectedBadge, &DecorationCard::pressed, &DecorationCard::newBadge>();
    d.Injected(&DecorationCard::decorations);
}

} // namespace Game::UI
