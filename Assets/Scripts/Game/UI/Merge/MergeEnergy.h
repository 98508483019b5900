// The breath that rummaging takes: when there is more, and the window that sells it.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class TradeButton;
class TradeController;
} // namespace Core
namespace Engine {
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class IParamsContainer;
class MergeController;
} // namespace Game::Controller
namespace Game::Data {
class MergeInfo;
class ParamsInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MergeEnergyModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<MergeEnergyModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Text> amountLabel;
    Engine::Ref<Core::TradeButton> tradeButton;
    // Injected.
    const Data::ParamsInfo* paramsInfo = nullptr;
    const Data::MergeInfo* mergeInfo = nullptr;
    Controller::IParamsContainer* params = nullptr;
    Core::TradeController* trade = nullptr;
    Core::CanvasModal* modal = nullptr;
};

// There only while the breath isn't full.
class MergeEnergyTimer final : public Engine::Component {
public:
    // "counter": what tells the breath; its argument 1 is how much there can be. It may be left out.
    static void Describe(Engine::Description<MergeEnergyTimer>& d);

protected:
    void OnStart() override;

private:
    void UpdateLabel(Engine::TimeSpan timeLeft);
    void UpdateVisibility(double energy);

    Engine::Ref<Korvane::Localization::LocalizeText> label, counter;
    Controller::IParamsContainer* params = nullptr;
    Controller::MergeController* merge = nullptr;
};

} // namespace Game::UI
