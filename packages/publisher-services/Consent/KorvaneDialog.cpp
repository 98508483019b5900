/*
 * Keeps to one notice at a time: Instance gives back the dialog that the scenes already have or
 * makes one from the template, Show fills and activates it, and the Back key destroys it through
 * Hide.
 */
#include "packages/publisher-services/Consent/KorvaneDialog.h"

#include "engine/canvas/Text.h"
#include "engine/device/Input.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

#include <stdexcept>

namespace Korvane::Services {

using namespace Engine;

KorvaneDialog& KorvaneDialog::Instance() {
    Scenes& scenes = Scenes::Current();
    if (auto* const open = scenes.FindFirst<KorvaneDialog>(true))
        return *open;
    if (auto* const made = Template("GDPR/KorvaneDialog").Make(scenes.Lasting()).Get<KorvaneDialog>())
        return *made;
    throw std::runtime_error("The template GDPR/KorvaneDialog has no KorvaneDialog.");
}

void KorvaneDialog::Show(const std::string& title, const std::string& message, const std::string& buttonText) {
    // The texts come before the activation, so that the template's own wording isn't seen first. A
    // second Show on an open dialog replaces the first notice.
    header->SetText(title);
    text->SetText(message);
    button->SetText(buttonText);
    Object().SetActive(true);
}

void KorvaneDialog::OnFrame() {
    if (Program::Part<Input>().Take(Key::Back))
        Hide();
}

void KorvaneDialog::Describe(Description<KorvaneDialog>& d) {
    d.Bases<Component>();
    d.Authored<&KorvaneDialog::header, &KorvaneDialog::text, &KorvaneDialog::button>();
}

} // namespace Korvane::Services
