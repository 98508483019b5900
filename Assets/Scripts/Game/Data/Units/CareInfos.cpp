#include "Game/Data/Units/CareInfos.h"

#include "Game/Data/Messages/GameMessage.h"

namespace Game::Data {

const std::vector<ModuleId*>& RecoveryInfo::GetRecoveryModules(const UnitsGroup& group) const {
    static const std::vector<ModuleId*> none;
    const auto covers = [&](const GroupRecoveryInfo& each) { return each.group && group.IsWithin(*each.group); };
    const auto found = std::ranges::find_if(groupsRecovery, covers);
    return found == groupsRecovery.end() ? none : found->recoveryModules;
}

bool FoodInfo::IsFood(const ItemId* item) const {
    return std::ranges::count(foodIds, item) > 0;
}

ItemId* FoodInfo::TryGetFood(const Engine::OrderedMap<ItemId*, int>& items) const {
    const auto found = std::ranges::find_if(items, [this](const auto& each) { return IsFood(each.first); });
    return found == items.end() ? nullptr : found->first;
}

void RecoveryInfo::GroupRecoveryInfo::Describe(Engine::Description<GroupRecoveryInfo>& d) {
    d.Authored<&GroupRecoveryInfo::group, &GroupRecoveryInfo::recoveryModules>();
}
void RecoveryInfo::Describe(Engine::Description<RecoveryInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&RecoveryInfo::medsIntakeJob, &RecoveryInfo::exitJob, &RecoveryInfo::recoveryParam,
               &RecoveryInfo::groupsRecovery>();
}
void InfirmaryInfo::Describe(Engine::Description<InfirmaryInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&InfirmaryInfo::sickParam, &InfirmaryInfo::infirmaryModule>();
}
void IsolatorInfo::Describe(Engine::Description<IsolatorInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&IsolatorInfo::moduleId, &IsolatorInfo::isolationGroup>();
}
void FoodInfo::Describe(Engine::Description<FoodInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&FoodInfo::eatJobId, &FoodInfo::foodIds, &FoodInfo::notEnoughFoodMessage>();
}

} // namespace Game::Data
