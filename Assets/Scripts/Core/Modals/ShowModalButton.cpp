#include "Core/Modals/ShowModalButton.h"

#include "Core/Modals/ModalsController.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"

namespace Core {

using namespace Engine;

void ShowModalButton::OnCreate() {
    if (Button* const button = Object().Get<Button>())
        button->OnClick.AddListener(this, &ShowModalButton::Show);
}

// Always a new window, also when a reusable one is open; but none over itself, when the button stands above the window.
void ShowModalButton::Show() {
    if (modal && modals->IsOnTop(*modal))
        return;
    if (const Template* const found = modal ? modalsInfo->Find(*modal) : nullptr)
        modals->Show(*found, *modal, ModalArguments());
    else
        Log::Error(Format("Cannot show modal of type '{0}'", modal ? modal->Name() : ""));
}

void ShowModalButton::Describe(Description<ShowModalButton>& d) {
    d.Bases<Component>();
    d.Authored<&ShowModalButton::modal>();
    d.Injected(&ShowModalButton::modalsInfo, &ShowModalButton::modals);
}

} // namespace Core
