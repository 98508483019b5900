/*
 * Turns bonuses into texts for players, checks their authored values and describes their fields.
 * The kinds with a rate or hours build their text in the overload with a separator, and the one
 * with a colour passes its tag as that separator. The kinds with an effect mostly leave the colour
 * out. Number reads its result back from the finished text, so a change to a Format can change it
 * too.
 */
#include "Game/Data/Bonuses/BonusKinds.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Extensions/StringExtensions.h"
#include "Core/Trade/IMoney.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "engine/runtime/Format.h"
#include "packages/localization/Localizator.h"

#include <regex>

namespace Game::Data {

using Korvane::Localization::Localizator::Get;

// Tags go first because they can hold digits: for 8 hours, the tint=1 in the sprite tag of
// BankBonus would otherwise make 18 of it. A rate of 0.25 gives "+25%" and so 25. A text without
// digits gives 0, as std::stoi throws on an empty string.
int Bonus::Number() const {
    static const std::regex Tags("<[^>]*>");
    const std::string digits = Core::ToOnlyDigits(std::regex_replace(Format("{0}", ""), Tags, ""));
    return digits.empty() ? 0 : std::stoi(digits);
}

// Only the opening tag: put before the number, it colours the number and what follows.
static std::string ColorTag(const Engine::Color& color) {
    return "<color=#" + Core::ToOpaqueHex(color) + ">";
}

std::string EffectBonus::Format(const Pattern&, const std::string&) const {
    return Engine::Format("{0:P0}", effect.value);
}
std::string EffectBonus::Format(const Pattern&, const Engine::Color&) const {
    return "";
}
// Fills the number's place with nothing, so "Faster {0}" becomes "Faster " and a missing pattern
// gives an empty text.
std::string BuildDurationBonus::Format(const Pattern& format, const Engine::Color&) const {
    return Engine::Format(format.value_or(""), "");
}
std::string StaffSpeedBonus::Format(const Pattern& format, const Engine::Color&) const {
    return Engine::Format(format.value_or(""), "");
}
// Drops the colour and gives the bare percentage, whatever the pattern.
std::string NecessityGeneratorBonus::Format(const Pattern& format, const Engine::Color&) const {
    return Format(format, "");
}

// The rule holds only for kinds whose own Check calls this.
void EffectBonus::CheckAccumulates(Engine::Complaints& complaints) const {
    if (!Is(effect.param, ParamBehaviour::Accumulator))
        complaints.Add("{0}: {1} keeps what it gets, so it would get it again at each start", *this, *effect.param);
}

// Formats twice: first the icon, separator and percentage, then that whole piece into the pattern.
// Without a pattern the piece stands alone.
std::string RateBonus::Format(const Pattern& format, const std::string& valueSeparator) const {
    return Engine::Format(format.value_or("{0}"),
                          Engine::Format("<sprite name=\"money_soft\">{0} +{1:P0}", valueSeparator, rate));
}
std::string RateBonus::Format(const Pattern& format, const Engine::Color& color) const {
    return Format(format, ColorTag(color));
}

// The rate is a fraction, so the upper limit of 10 means 1000 percent more.
void RateBonus::Check(Engine::Complaints& complaints) const {
    if (rate < 0 || rate > 10)
        complaints.Add("{0}: rate must be from 0 to 10", *this);
}

// F0 shows whole hours: 7.25 reads as 7, though Duration still counts the quarter.
std::string BankBonus::Format(const Pattern& format, const std::string& valueSeparator) const {
    return Engine::Format(format.value_or("{0}"), Engine::Format("<sprite name=\"time\" tint=1>{0} +{1:F0}{2} {3}",
                                                                 valueSeparator, hours, Get("hours"), Get("offline")));
}
std::string BankBonus::Format(const Pattern& format, const Engine::Color& color) const {
    return Format(format, ColorTag(color));
}

void BankBonus::Check(Engine::Complaints& complaints) const {
    if (hours < 0 || hours > 24)
        complaints.Add("{0}: hours must be from 0 to 24", *this);
}

// A missing pattern and an empty one both give the bare amount. Past that test format surely holds
// a value, so it can be dereferenced.
std::string MoneyBonus::Format(const Pattern& format, const std::string&) const {
    return format.value_or("").empty() ? money->Formatted() : Engine::Format(*format, money->Formatted());
}
std::string MoneyBonus::Format(const Pattern& format, const Engine::Color&) const {
    return Format(format, "");
}

// Each Describe here names just its direct base and its own fields; IncomeBonus gets its rate by
// way of RateBonus.
void EffectBonus::Describe(Engine::Description<EffectBonus>& d) {
    d.Bases<Bonus>();
    d.Authored<&EffectBonus::effect>();
}
void UnitsBonus::Describe(Engine::Description<UnitsBonus>& d) {
    d.Bases<EffectBonus>();
    d.Authored<&UnitsBonus::unitsGroup>();
}
void RateBonus::Describe(Engine::Description<RateBonus>& d) {
    d.Bases<Bonus>();
    d.Authored<&RateBonus::rate>();
}
void IncomeBonus::Describe(Engine::Description<IncomeBonus>& d) {
    d.Bases<RateBonus>();
    d.Authored<&IncomeBonus::isManager>();
}
void BankBonus::Describe(Engine::Description<BankBonus>& d) {
    d.Bases<Bonus>();
    d.Authored<&BankBonus::hours>();
}
void MoneyBonus::Describe(Engine::Description<MoneyBonus>& d) {
    d.Bases<Bonus>();
    d.Authored<&MoneyBonus::money>();
}

} // namespace Game::Data
