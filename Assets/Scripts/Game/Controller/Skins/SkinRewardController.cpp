#include "Core/Rewards/RewardController.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Data/Skins/SkinRewardInfo.h"

namespace Game::Controller {
namespace {

class SkinRewardController final : public Core::RewardController<Data::SkinRewardInfo> {
public:
    SkinRewardController(std::shared_ptr<Data::SkinRewardInfo> info, SkinsController& skins)
        : RewardController(std::move(info)), skins(skins) {}
    bool CanBeDelivered() const override { return Info().Find() != nullptr; }
    void Deliver() override {
        if (const auto skin = Info().Find())
            skins.TryUnlockSkin(skin);
        else
            Engine::Log::Error("Not found skins");
    }

private:
    SkinsController& skins;
};

} // namespace

void RegisterSkins() {
    Core::RewardFactory::Register<Data::SkinRewardInfo, SkinRewardController>();
}

} // namespace Game::Controller
