// What the player can do with the thing that he has tapped on the merge board: sell it, or see how it is made.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class ModalsController;
class TradeButton;
} // namespace Core
namespace Engine {
class Button;
class Icon;
} // namespace Engine
namespace Game::Data {
class MergeInfo;
}

namespace Game::UI {

class MergableCell;
class MergeModal;

class MergeTraderUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<MergeTraderUI>& d);

protected:
    void OnStart() override;

private:
    void Select(MergableCell* cell);
    void Sell();
    void ShowReceipt();

    Engine::Ref<Engine::SceneObject> selectedUI, nonSelectedUI;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Core::TradeButton> sellButton; // earns its price
    Engine::Ref<Engine::Button> receiptButton;
    // Injected.
    const Data::MergeInfo* mergeInfo = nullptr;
    Core::ModalsController* modals = nullptr;

    MergeModal* mergeModal = nullptr; // it stands in
};

} // namespace Game::UI
