// What quests can count.
#pragma once

#include "Core/Ads/AdsInfo.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Quests/QuestInfoFactory.h"

namespace Game::Data {

class EntityInfo : public IEntityInfo {
public:
    bool IsRelative() const override { return isRelative; }

    static void Describe(Engine::Description<EntityInfo>& d);

protected:
    // One of a kind that reads the other arguments itself.
    template <class T>
    static std::shared_ptr<T> Make(const QuestArgs& args) {
        const auto info = std::make_shared<T>();
        static_cast<EntityInfo&>(*info).ReadRelative(args);
        return info;
    }

private:
    void ReadRelative(const QuestArgs& args);

    bool isRelative = false;
};

// Advertisements that the player has seen.
class AdsEntityInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "Ads";

    static std::shared_ptr<AdsEntityInfo> Create(const QuestArgs& args);

    Core::AdsType Type() const { return type; }
    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<AdsEntityInfo>& d);

private:
    Core::AdsType type = Core::AdsType::Interstitial;
};

// Money that was spent.
class CurrencyEntityInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "Currency";
    static constexpr std::string_view AvailableCurrencies[] = {"Hard", "Soft", "Param"};

    static std::shared_ptr<CurrencyEntityInfo> Create(const QuestArgs& args);

    const std::string& Currency() const { return currency; }
    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<CurrencyEntityInfo>& d);

private:
    std::string currency;
};

// Days on which the player came.
class LoginEntityInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "Login";

    static std::shared_ptr<LoginEntityInfo> Create(const QuestArgs& args);

    std::vector<std::string> EnumerateLocalizationSuffixes() const override { return {"login"}; }

    static void Describe(Engine::Description<LoginEntityInfo>& d);
};

// A parameter of the location's modules: of some kinds, or of those that pass the filters.
class ModuleEntityInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "Module";

    static std::shared_ptr<ModuleEntityInfo> Create(const QuestArgs& args);

    const std::vector<ModuleId*>& ModuleIds() const { return modules; }
    const std::vector<std::string>& Filters() const { return filters; }
    // Without kinds of its own it takes all.
    bool Match(const ModuleId* module) const;
    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<ModuleEntityInfo>& d);

private:
    std::vector<ModuleId*> modules;
    std::vector<std::string> filters;
};

// Researches that lead to some kinds of modules.
class ModuleEntityResearchInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "ModuleResearch";

    static std::shared_ptr<ModuleEntityResearchInfo> Create(const QuestArgs& args);

    const std::vector<ModuleId*>& ModuleIds() const { return modules; }
    bool Match(const ModuleId* module) const { return std::ranges::count(modules, module) > 0; }
    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<ModuleEntityResearchInfo>& d);

private:
    std::vector<ModuleId*> modules;
};

// Talents that were researched.
class TalentsEntityInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "Talents";

    static std::shared_ptr<TalentsEntityInfo> Create(const QuestArgs& args);

    std::vector<std::string> EnumerateLocalizationSuffixes() const override { return {"talents"}; }

    static void Describe(Engine::Description<TalentsEntityInfo>& d);
};

// A parameter that units change: how many there are, how many have left.
class UnitsEntityInfo final : public EntityInfo {
public:
    static constexpr std::string_view Key = "Units";

    static std::shared_ptr<UnitsEntityInfo> Create(const QuestArgs& args);

    const std::vector<UnitsGroup*>& UnitsGroups() const { return unitsGroups; }
    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<UnitsEntityInfo>& d);

private:
    std::vector<UnitsGroup*> unitsGroups;
};

} // namespace Game::Data
