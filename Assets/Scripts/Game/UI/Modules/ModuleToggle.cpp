/*
 * Turns the state of one module part into colours, visible objects and a level text. Two styles
 * are chosen separately: StyleOf looks at ownership, selection and whether an upgrade is possible,
 * LevelStyleOf also at whether a next grade exists. Money and level changes lead to UpdateView,
 * which applies both, while selection and highlighting lead only to UpdateToggleStyle. SetView has
 * to come before OnStart, or the toggle never starts listening to money and level.
 */
#include "Game/UI/Modules/ModuleToggle.h"

#include "Core/Trade/TradeController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/Localizator.h"

namespace Game::UI {

using Engine::Color;
using Engine::Graphic;

static void Paint(Graphic* graphic, const Color& color) {
    if (graphic && color.a > float(Korvane::Helpers::Const::Tiny))
        graphic->SetColor(color);
}

// The toggle is fetched this early because the window calls Toggle() on fresh copies. Both
// listeners may fire before SetView, which UpdateToggleStyle allows for.
void ModuleToggle::OnCreate() {
    toggle = Object().Get<Engine::Toggle>();
    if (toggle)
        toggle->OnValueChanged.AddListener(this, &ModuleToggle::UpdateToggleStyle);
    isHighlighted.OnChanged.AddListener(this, &ModuleToggle::UpdateToggleStyle);
}

void ModuleToggle::OnStart() {
    if (!moduleView)
        return;
    Controller::ModuleController& module = moduleView->Module();
    if (icon)
        icon->SetName(module.Info().modulePreview->icon);
    trade->ListenChanged(Data::MoneyParam::CurrencyName, {this, &ModuleToggle::UpdateView});
    module.Level().Watch(this, &ModuleToggle::UpdateView);
}

void ModuleToggle::UpdateView() {
    if (!moduleView)
        return;
    UpdateToggleStyle();
    LevelStyleOf(IsUpgradable()).Apply(*this);
}

bool ModuleToggle::IsUpgradable() const {
    Controller::ModuleController& module = moduleView->Module();
    const auto price = module.TryGetPrice();
    // The price is tested first so that CanPay is not asked about a null one.
    return price && module.GetNextGradeFailures().empty() && trade->CanPay(price);
}

void ModuleToggle::UpdateToggleStyle() {
    if (!moduleView)
        return;
    for (const ToggleStyle* const style : {&normal, &selected, &highlighted, &selectedUpgradable, &normalUpgradable})
        style->Discard();
    StyleOf(IsUpgradable()).Apply(*this);
    // Goes on top of the base style: only its visible colours replace those just painted, and its
    // objects are shown in addition.
    if (isHighlighted)
        highlighted.Apply(*this);
}

// A selected part that isn't owned looks merely selected, even if it could be bought now.
// Unselected, it looks unowned, whatever isUpgradable says.
const ModuleToggle::ToggleStyle& ModuleToggle::StyleOf(bool isUpgradable) const {
    const bool isOwned = moduleView->IsOwned();
    if (toggle && toggle->IsOn())
        return isOwned && isUpgradable ? selectedUpgradable : selected;
    if (!isOwned)
        return unowned;
    return isUpgradable ? normalUpgradable : normal;
}

// The first match wins, so a part without a next grade shows maxUpgrade before ownership is looked
// at. A part not owned, not affordable and switched on gets unavailableFirstSelected.
const ModuleToggle::LevelStyle& ModuleToggle::LevelStyleOf(bool isUpgradable) const {
    if (!moduleView->Module().IsNextGradeAvailable())
        return maxUpgrade;
    if (moduleView->IsOwned())
        return isUpgradable ? availableNext : unavailable;
    if (isUpgradable)
        return availableFirst;
    return toggle && toggle->IsOn() ? unavailableFirstSelected : unavailableFirst;
}

void ModuleToggle::ToggleStyle::Apply(ModuleToggle& toggle) const {
    Paint(toggle.icon.Get(), iconColor);
    Paint(toggle.face.Get(), faceColor);
    Paint(toggle.border.Get(), borderColor);
    for (const auto& object : actives)
        object->SetActive(true);
}

// Only hides objects. Colours stay until a later style paints over them with a visible one.
void ModuleToggle::ToggleStyle::Discard() const {
    for (const auto& object : actives)
        object->SetActive(false);
}

void ModuleToggle::LevelStyle::Apply(ModuleToggle& toggle) const {
    Paint(toggle.levelFace.Get(), faceColor);
    if (!toggle.levelLabel)
        return;
    Paint(toggle.levelLabel.Get(), textColor);
    Controller::ModuleController& module = toggle.moduleView->Module();
    // GetComplex works on the format before the numbers go in, so {0} and {1} must still be there
    // afterwards. At level 2 of 5 grades, "{0}/{1}" gives "2/5".
    toggle.levelLabel->SetText(Engine::Format(Korvane::Localization::Localizator::GetComplex(format),
                                              module.Level().Value(), module.Info().grades.size()));
}

void ModuleToggle::ToggleStyle::Describe(Engine::Description<ToggleStyle>& d) {
    d.Authored<&ToggleStyle::iconColor, &ToggleStyle::faceColor, &ToggleStyle::borderColor, &ToggleStyle::actives>();
}

void ModuleToggle::LevelStyle::Describe(Engine::Description<LevelStyle>& d) {
    d.Authored<&LevelStyle::format, &LevelStyle::textColor, &LevelStyle::faceColor>();
}

void ModuleToggle::Describe(Engine::Description<ModuleToggle>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleToggle::icon, &ModuleToggle::face, &ModuleToggle::border, &ModuleToggle::unowned,
               &ModuleToggle::normal, &ModuleToggle::normalUpgradable, &ModuleToggle::selected,
               &ModuleToggle::selectedUpgradable, &ModuleToggle::highlighted, &ModuleToggle::levelLabel,
               &ModuleToggle::levelFace, &ModuleToggle::unavailable, &ModuleToggle::unavailableFirst,
               &ModuleToggle::unavailableFirstSelected, &ModuleToggle::availableFirst, &ModuleToggle::availableNext,
               &ModuleToggle::maxUpgrade, &ModuleToggle::isHighlighted>();
    // The view is not injected but comes through SetView, since each toggle stands for a part of
    // its own.
    d.Injected(&ModuleToggle::trade);
}

} // namespace Game::UI
