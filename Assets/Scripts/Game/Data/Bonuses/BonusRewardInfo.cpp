/*
 * Builds the texts of a reward from its bonus: each getter chooses a pattern, and Format chooses
 * the overload with a colour or the one without.
 */
#include "Game/Data/Bonuses/BonusRewardInfo.h"

#include "Game/Data/Bonuses/Bonus.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

using namespace Korvane::Localization;

// Shown in place of each text when the reward has no bonus.
static const std::string None = "null";

std::string BonusRewardInfo::Format(const std::optional<std::string>& format,
                                    const std::optional<Engine::Color>& color) const {
    return color ? bonus->Format(format, *color) : bonus->Format(format, "");
}

std::string BonusRewardInfo::GetTitle(std::optional<Engine::Color> color) const {
    // A missing short text reaches the bonus as no pattern, and the kind then falls back on its
    // own default.
    return bonus ? Format(Localizator::TryGet(bonus->ToLocalizationId("short")), color) : None;
}
std::string BonusRewardInfo::GetBonus(std::optional<Engine::Color> color) const {
    // The bare placeholder leaves just what the bonus gives, without words around it.
    return bonus ? Format("{0}", color) : None;
}
std::string BonusRewardInfo::GetDescription() const {
    return bonus ? Format(Localizator::Get(bonus->ToLocalizationDescriptionId()), {}) : None;
}

void BonusRewardInfo::Describe(Engine::Description<BonusRewardInfo>& d) {
    d.Bases<IRewardInfo>();
    d.Authored<&BonusRewardInfo::bonus>();
}

} // namespace Game::Data
