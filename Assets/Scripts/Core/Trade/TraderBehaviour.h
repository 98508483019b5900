// Offers a trader while it is enabled: a scene brings the money that only exists in it.
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class ITrader;
class TradeController;

class TraderBehaviour final : public Engine::Component {
public:
    static void Describe(Engine::Description<TraderBehaviour>& d);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    std::shared_ptr<ITrader> trader;
    Engine::Scope* scope = nullptr;
    Engine::Ref<TradeController> trade; // may end before the scene does
};

} // namespace Core
