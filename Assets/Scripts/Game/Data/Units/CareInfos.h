// What the care for units goes by: who recovers where, where the sick and the quarrelsome go, and when is dinner.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"

#include "engine/runtime/OrderedMap.h"

#include <memory>

namespace Game::Data {

class RecoveryMessage;

class RecoveryInfo final : public Engine::Asset {
public:
    // What a group recovers in.
    struct GroupRecoveryInfo {
        UnitsGroup* group = nullptr;
        std::vector<ModuleId*> recoveryModules;
        static void Describe(Engine::Description<GroupRecoveryInfo>& d);
    };

    JobId* medsIntakeJob = nullptr;
    JobId* exitJob = nullptr; // when those who have recovered go home
    ParamId* recoveryParam = nullptr;
    std::vector<GroupRecoveryInfo> groupsRecovery;

    // Those of the first entry that covers the group; empty when there is none.
    const std::vector<ModuleId*>& GetRecoveryModules(const UnitsGroup& group) const;

    static void Describe(Engine::Description<RecoveryInfo>& d);
};

class InfirmaryInfo final : public Engine::Asset {
public:
    ParamId* sickParam = nullptr; // who is in need of it is sick
    ModuleId* infirmaryModule = nullptr;

    static void Describe(Engine::Description<InfirmaryInfo>& d);
};

class IsolatorInfo final : public Engine::Asset {
public:
    ModuleId* moduleId = nullptr;
    UnitsGroup* isolationGroup = nullptr; // whose fighters cool off there

    static void Describe(Engine::Description<IsolatorInfo>& d);
};

class FoodInfo final : public Engine::Asset {
public:
    JobId* eatJobId = nullptr;
    std::vector<ItemId*> foodIds;
    std::shared_ptr<RecoveryMessage> notEnoughFoodMessage;

    bool IsFood(const ItemId* item) const;
    // The first food among them; none when there isn't any.
    ItemId* TryGetFood(const Engine::OrderedMap<ItemId*, int>& items) const;

    static void Describe(Engine::Description<FoodInfo>& d);
};

} // namespace Game::Data
