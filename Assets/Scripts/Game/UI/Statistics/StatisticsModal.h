// The books: what the location earns an hour, and who brings or costs how much of that.
#pragma once

#include "engine/scene/References.h"

#include <set>

namespace Engine {
class Shape;
class Text;
} // namespace Engine
namespace Game::Controller {
class IParamsContainer;
class LocationController;
class ParamAccumulator;
class UnitGroupsController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ModuleId;
class ParamId;
class StyleInfo;
class UnitsGroup;
} // namespace Game::Data

namespace Game::UI {

class StatisticsModal final : public Engine::Component {
public:
    // "wardModuleId": the rooms; they count together with their parts and with what they stand in.
    // "servicesIncomeLabel": all that has no line of its own; "bonusesIncomeLabel": what multipliers add.
    // "energyId", "waterId": what rooms and all other modules use up, where a location counts it. Labels may be left
    // out.
    static void Describe(Engine::Description<StatisticsModal>& d);

protected:
    void OnStart() override;

private:
    using Sources = std::set<std::string>; // whoever contributes, by the names that parameters know

    Sources Wards() const;
    Sources UnitsOf(const Data::UnitsGroup& group) const;
    Sources Services(const Sources& wards) const;
    static double GetSummaryEffect(const Controller::ParamAccumulator& param, const Sources& sources);
    void Update();
    void Write(const Engine::Ref<Engine::Text>& label, double amount) const;
    void WriteUse(const Engine::Ref<Engine::Text>& label, Data::ParamId* used, const Sources& sources) const;
    void WriteCount(const Engine::Ref<Engine::Text>& label, const Data::UnitsGroup& group, int capacity) const;

    Data::ParamId *energyId = nullptr, *waterId = nullptr;
    Data::ModuleId* wardModuleId = nullptr;
    Data::UnitsGroup *guestsGroup = nullptr, *staffGroup = nullptr;
    Engine::Ref<Engine::Shape> hourlyIncomePanel;
    Engine::Ref<Engine::Text> hourlyIncomeLabel, locationBaseIncomeLabel, wardsDailyIncomeLabel, wardsIncomeLabel,
        guestsDailyIncomeLabel, staffDailyIncomeLabel, staffIncomeLabel, servicesIncomeLabel, bonusesIncomeLabel,
        wardsCapacityLabel, staffCapacityLabel, wardsEnergyLabel, wardsWaterLabel, servicesEnergyLabel,
        servicesWaterLabel;

    Controller::IParamsContainer* params = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::UnitsController* units = nullptr;
    Controller::UnitGroupsController* groups = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
    Controller::ParamAccumulator* moneySoftGenerator = nullptr;
};

} // namespace Game::UI
