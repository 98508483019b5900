// The kinds of bonuses. Controller/Bonuses says what each does in a location.
#pragma once

#include "Game/Data/Bonuses/Bonus.h"
#include "Game/Data/Params/ParamEffect.h"
#include "engine/runtime/DateTime.h"

#include <memory>

namespace Core {
class IMoney;
}

namespace Game::Data {

class UnitsGroup;

// A kind that has no fields of its own.
template <class TKind, class TBase>
class BonusKind : public TBase {
public:
    // TKind is the deriving class itself, so each kind has a Describe for its own type instead of
    // inheriting the one for TBase. The word template is needed because the type of d depends on
    // TKind.
    static void Describe(Engine::Description<TKind>& d) { d.template Bases<TBase>(); }
};

// Changes a parameter, or what somebody makes of the effect.
class EffectBonus : public Bonus {
public:
    const ParamEffect& Effect() const { return effect; }

    // Just the percentage.
    std::string Format(const Pattern& format, const std::string& valueSeparator) const override;
    // Empty unless a kind overrides it.
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
    static void Describe(Engine::Description<EffectBonus>& d);

protected:
    // For what changes a parameter of a location.
    void CheckAccumulates(Engine::Complaints& complaints) const;

    // Protected, not private, because GuestExitExtraBonus sets its value.
    ParamEffect effect;
};

class BuildDurationBonus final : public BonusKind<BuildDurationBonus, EffectBonus> {
public:
    using EffectBonus::Format;
    // An override hides the other overloads of its name, so the using line keeps the one with a
    // separator callable on this type.
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
};
// Adds nothing to EffectBonus but a type of its own to register. The text is the percentage
// without a colour and empty with one.
class ConstructionPriceBonus final : public BonusKind<ConstructionPriceBonus, EffectBonus> {};
class GuestExitIncomeBonus final : public BonusKind<GuestExitIncomeBonus, EffectBonus> {};
class NecessityGeneratorBonus final : public BonusKind<NecessityGeneratorBonus, EffectBonus> {
public:
    using EffectBonus::Format;
    // Its body calls the overload with a separator, which it finds only through the using line.
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
};
class ResearchSpeedBonus final : public BonusKind<ResearchSpeedBonus, EffectBonus> {
public:
    // Complains unless the parameter is an Accumulator, a test that EffectBonus offers but doesn't
    // make by itself.
    void Check(Engine::Complaints& complaints) const override { CheckAccumulates(complaints); }
};
class StaffCapacityBonus final : public BonusKind<StaffCapacityBonus, EffectBonus> {
public:
    void Check(Engine::Complaints& complaints) const override { CheckAccumulates(complaints); }
};
class StaffPriceBonus final : public BonusKind<StaffPriceBonus, EffectBonus> {};

// Changes a parameter of each unit of a group.
class UnitsBonus : public EffectBonus {
public:
    // The group has to be authored, as the pointer is dereferenced without a test. Inside this
    // class the method's name hides that of the type, hence Data::.
    const Data::UnitsGroup& UnitsGroup() const { return *unitsGroup; }
    static void Describe(Engine::Description<UnitsBonus>& d);

private:
    Data::UnitsGroup* unitsGroup = nullptr;
};

class GuestExitExtraBonus final : public BonusKind<GuestExitExtraBonus, UnitsBonus> {
public:
    void SetValue(float value) { effect.UpdateValue(value, true); }
};
// With a colour its text leaves out the percentage; without one it is the percentage alone.
class StaffSpeedBonus final : public BonusKind<StaffSpeedBonus, UnitsBonus> {
public:
    using EffectBonus::Format;
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
};

// So much more of something: 0.1 is 10 percent.
class RateBonus : public Bonus {
public:
    float Rate() const { return rate; }
    // Takes the value as it is; the range from 0 to 10 is tested only in Check.
    void SetValue(float value) { rate = value; }

    std::string Format(const Pattern& format, const std::string& valueSeparator) const override;
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<RateBonus>& d);

private:
    float rate = 0;
};

// Takes its field, texts and range check from RateBonus, as do the next two; only the type tells
// them apart.
class GiftIncomeBonus final : public BonusKind<GiftIncomeBonus, RateBonus> {};
// Not to be confused with NecessityGeneratorBonus, which holds an effect on a parameter where this
// one holds a rate.
class NecessitiesGeneratorBonus final : public BonusKind<NecessitiesGeneratorBonus, RateBonus> {};
class UpgradePriceBonus final : public BonusKind<UpgradePriceBonus, RateBonus> {};
// Derives from RateBonus directly, since BonusKind is for kinds without fields and this one
// describes isManager itself.
class IncomeBonus final : public RateBonus {
public:
    // A manager, who makes films for more income needless.
    bool IsManager() const { return isManager; }
    static void Describe(Engine::Description<IncomeBonus>& d);

private:
    bool isManager = false;
};

// The bank pays for more hours of absence.
class BankBonus final : public Bonus {
public:
    // Fractions count: 1.5 hours are 90 minutes.
    Engine::TimeSpan Duration() const { return Engine::TimeSpan::FromHours(hours); }

    std::string Format(const Pattern& format, const std::string& valueSeparator) const override;
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
    // Accepts 0 to 24 hours, both ends included.
    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<BankBonus>& d);

private:
    // One hour unless authored otherwise.
    float hours = 1;
};

// Money, paid once.
class MoneyBonus final : public Bonus {
public:
    const std::shared_ptr<Core::IMoney>& Money() const { return money; }

    std::string Format(const Pattern& format, const std::string& valueSeparator) const override;
    std::string Format(const Pattern& format, const Engine::Color& color) const override;
    static void Describe(Engine::Description<MoneyBonus>& d);

private:
    // Has to be authored: Format uses it without a test for null.
    std::shared_ptr<Core::IMoney> money;
};

// Rewarded films count as watched.
class RemoveAdsBonus final : public BonusKind<RemoveAdsBonus, Bonus> {
public:
    // There is no number to put in, so the pattern comes back as it is, with its placeholders
    // unfilled, or as an empty text if there is none.
    std::string Format(const Pattern& format, const std::string&) const override { return format.value_or(""); }
    std::string Format(const Pattern& format, const Engine::Color&) const override { return format.value_or(""); }
};

} // namespace Game::Data
