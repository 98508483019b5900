// As long as this exists, no window opens by itself, and no gift comes.
#pragma once

#include "engine/runtime/Lifetime.h"

namespace Game::Controller {
class GiftController;
}
namespace Game::UI {
class BankUI;
}

namespace Game::UI::Tutorial {

class Undisturbed {
public:
    Undisturbed(BankUI& bankUI, Controller::GiftController& gift);
    Undisturbed(const Undisturbed&) = delete;
    ~Undisturbed();

private:
    void SetDisturbed(bool isDisturbed) const;

    Engine::Ref<BankUI> bankUI;
    Engine::Ref<Controller::GiftController> gift;
};

} // namespace Game::UI::Tutorial
