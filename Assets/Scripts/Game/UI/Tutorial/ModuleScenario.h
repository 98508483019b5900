// A lesson about something that was just built: it begins as soon as that stands and no window covers it, and leads the
// player to the window that has come with it.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class GiftController;
}
namespace Game::UI {
class BankUI;
}

namespace Game::UI::Tutorial {

class ModuleScenario : public PointingScenario {
public:
    // "targetModuleId": the first one of that kind; "firstMesseges": what is said about it; "secondMesseges": about the
    // window.
    static void Describe(Engine::Description<ModuleScenario>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override;
    void CleanUp() override;

    // Shows the module and speaks about it, then points at a button of the HUD until its window, with a T, is open, and
    // speaks about that.
    template <class T>
    Engine::Task<Engine::Ref<T>> IntroduceAsync(std::string hudButtonPath) {
        co_await ShowModuleAsync(hudButtonPath);
        co_await OpenAsync<T>(hudButtonPath, 165);
        const Engine::Ref<T> window = FindOpen<T>();
        co_await Speach(secondMesseges);
        co_return window;
    }

    // Injected.
    BankUI* bankUI = nullptr;
    Controller::GiftController* gift = nullptr;

private:
    Engine::Task<> ShowModuleAsync(std::string hudButtonPath);

    Data::ModuleId* targetModuleId = nullptr;
    Korvane::Helpers::IntRange firstMesseges, secondMesseges;
    Engine::Ref<View::ModuleView> moduleView;
};

} // namespace Game::UI::Tutorial
