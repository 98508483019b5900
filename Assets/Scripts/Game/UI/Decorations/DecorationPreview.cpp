#include "Game/UI/Decorations/DecorationPreview.h"

#include "Game/UI/Decorations/DecorationCard.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void DecorationPreview::Show(const DecorationCard& card) {
    icon->SetName(card.Decoration().icon);
    title->SetID(card.Decoration().id->ToLocalizationId());
    requiredLevel->Object().SetActive(card.Position() != DecorationCard::Default);
    requiredLevel->SetArguments(
        {Korvane::Localization::Localizator::Get(card.Group().improvableModuleId->ToLocalizationId()),
         card.Position() + 1});
    const Data::DecorationCollection* const collection = card.SpecialCollection();
    collectionText->Object().SetActive(collection);
    if (collection)
        collectionText->SetID(collection->LocalizeTypeKey());
    if (collectionIcon) {
        collectionIcon->Object().SetActive(collection);
        collectionIcon->SetName(collection ? collection->icon : "");
    }
    button->Object().SetActive(card.IsAvailable() && !card.IsApplied());
    if (applied)
        applied->SetActive(card.IsApplied());
    if (locked)
        locked->SetActive(!card.IsAvailable());
}

void DecorationPreview::Describe(Engine::Description<DecorationPreview>& d) {
    d.Bases<Component>();
    d.Authored<&DecorationPreview::icon, &DecorationPreview::collectionIcon, &DecorationPreview::title,
               &DecorationPreview::requiredLevel, &DecorationPreview::collectionText, &DecorationPreview::button,
               &DecorationPreview::applied, &DecorationPreview::locked>();
}

} // namespace Game::UI
