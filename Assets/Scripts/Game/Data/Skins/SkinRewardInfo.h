// A reward to wear: a certain skin, or the first one that the player hasn't found.
#pragma once

#include "Core/Rewards/IRewardInfo.h"
#include "engine/runtime/Class.h"

namespace Game::Data {

class SkinInfo;
class SkinsInfo;
class SkinsSlot;

class SkinRewardInfo final : public Core::IRewardInfo {
public:
    static constexpr const char* Any = "-1";

    explicit SkinRewardInfo(std::string skinId = Any) : skinId(std::move(skinId)) {}

    const std::string& SkinId() const { return skinId; }
    // What would be given now; none when the player has it already.
    std::shared_ptr<SkinInfo> Find() const;

    std::string GetTitle(std::optional<Engine::Color> = {}) const override;
    std::string GetSummary() const override { return ""; }
    std::string GetBonus(std::optional<Engine::Color> = {}) const override { return ""; }
    std::string GetDescription() const override;

    static void Describe(Engine::Description<SkinRewardInfo>& d);

private:
    std::string skinId;
    const SkinsInfo* skins = nullptr; // injected
    const SkinsSlot* slot = nullptr;
};

} // namespace Game::Data
