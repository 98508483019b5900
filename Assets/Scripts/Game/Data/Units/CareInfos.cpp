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

void RecoveryInfo::GroupRecoveryInfo::Describe(Engine::Description<GroupRecoveryInfo>& d) {
    d.Authored("group", &GroupRecoveryInfo::group);
    d.Authored("recoveryModules", &GroupRecoveryInfo::recoveryModules);
}
void RecoveryInfo::Describe(Engine::Description<RecoveryInfo>& d) {
    d.Bases<Asset>();
    d.Authored("medsIntakeJob", &RecoveryInfo::medsIntakeJob);
    d.Authored("exitJob", &RecoveryInfo::exitJob);
    d.Authored("recoveryParam", &RecoveryInfo::recoveryParam);
    d.Authored("groupsRecovery", &RecoveryInfo::groupsRecovery);
}
void InfirmaryInfo::Describe(Engine::Description<InfirmaryInfo>& d) {
    d.Bases<Asset>();
    d.Authored("sickParam", &InfirmaryInfo::sickParam);
    d.Authored("infirmaryModule", &InfirmaryInfo::infirmaryModule);
}
void IsolatorInfo::Describe(Engine::Description<IsolatorInfo>& d) {
    d.Bases<Asset>();
    d.Authored("moduleId", &IsolatorInfo::moduleId);
    d.Authored("isolationGroup", &IsolatorInfo::isolationGroup);
}
void FoodInfo::Describe(Engine::Description<FoodInfo>& d) {
    d.Bases<Asset>();
    d.Authored("eatJobId", &FoodInfo::eatJobId);
    d.Authored("foodIds", &FoodInfo::foodIds);
    d.Authored("notEnoughFoodMessage", &FoodInfo::notEnoughFoodMessage);
}

} // namespace Game::Data
