// Ways into the shop: a button, and a trade that failed.
#pragma once

#include "Core/SerializableType.h"
#include "Core/Trade/IMoney.h"
#include "Game/Data/StoreCategory.h"
#include "engine/scene/References.h"

namespace Core {
class ModalsController;
class ModalsInfo;
} // namespace Core

namespace Game::UI {

class ShopModalOpener final : public Engine::Component {
public:
    void Show();

    // "sourceName": for the analytics, may be left out.
    static void Describe(Engine::Description<ShopModalOpener>& d);

protected:
    void OnStart() override;

private:
    std::string sourceName;
    Data::StoreCategory category{};
    Core::ModalsController* modals = nullptr;
};

// Stands beside a TradeButton. Who hasn't enough gems is led to where there are more.
class ModalOpenerOnTradeFail final : public Engine::Component {
public:
    // All may be left out. "sourceName": the shop's, as above; "modalType": the window that opens in place of the shop,
    // whatever the price is; "modalArguments": what it is told.
    static void Describe(Engine::Description<ModalOpenerOnTradeFail>& d);

protected:
    void OnStart() override;

private:
    void ShowShop(const Core::Money& price, bool success);

    std::string sourceName;
    Core::SerializableType modalType = nullptr;
    std::vector<Engine::Ref<Component>> modalArguments;
    const Core::ModalsInfo* modalsInfo = nullptr;
    Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
