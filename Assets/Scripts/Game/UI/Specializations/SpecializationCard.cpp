#include "Game/UI/Specializations/SpecializationCard.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Toggle.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Korvane::Helpers::Show;

void SpecializationCard::OnCreate() {
    toggle = Object().Get<Engine::Toggle>();
}

void SpecializationCard::OnStart() {
    Say(title, specializationId->ToLocalizationId());
    toggle->OnValueChanged.AddListener(this, &SpecializationCard::UpdateView);
    specializations->ModuleView()->State().specialization.Watch(this, &SpecializationCard::UpdateView);
}

void SpecializationCard::UpdateView() {
    const bool isOn = toggle->IsOn();
    if (title)
        title->Object().Get<Engine::Shape>()->SetBox(isOn ? "tag.green" : "tag.blue");
    if (icon)
        icon->SetName(isOn ? specializationId->colorIcon : specializationId->grayIcon);
    if (element)
        element->preferred = isOn ? activeSize : defaultSize;
    Show(border, isOn);
    Show(shadow, !isOn);
    const Data::SpecializationId* const chosen = specializations->ModuleView()->State().specialization;
    Show(lock, chosen != Data::SpecializationIds::None() && chosen != specializationId);
}

void SpecializationCard::Describe(Engine::Description<SpecializationCard>& d) {
    d.Bases<Component>();
    d.Authored<&SpecializationCard::element, &SpecializationCard::defaultSize, &SpecializationCard::activeSize,
               &SpecializationCard::icon, &SpecializationCard::lock, &SpecializationCard::border,
               &SpecializationCard::shadow, &SpecializationCard::title>();
    d.Injected(&SpecializationCard::specializations, &SpecializationCard::specializationId);
}

} // namespace Game::UI
