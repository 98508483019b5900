// What units bring a location and cost it: when they come, as long as they stay, and when they leave.
#pragma once

#include "Core/Controller.h"

#include <vector>

namespace Core {
template <class TMessage>
class IMessageSender;
}
namespace Game::Data {
class GameMessage;
class ParamEffects;
class UnitIncomeMessage;
class UnitsInfo;
struct ParamEffect;
} // namespace Game::Data

namespace Game::Controller {

class IParamsContainer;
class UnitController;

class UnitIncomesController final : public Core::Controller<Data::UnitsInfo> {
public:
    UnitIncomesController(Data::UnitsInfo& info, IParamsContainer& params,
                          Core::IMessageSender<Data::GameMessage>& gameMessenger);
    ~UnitIncomesController() override;

    // The unit pays or costs what its kind does on entering, and then as long as it stays. Players are told.
    void Enter(const UnitController& unit);
    // It stays as if it had been there always: nothing is earned.
    void Stay(const UnitController& unit);
    // Recruits pay nothing, and neither does who leaves silently.
    void Leave(const UnitController& unit, bool isSilent);

    // Raises what units pay when they leave; 0.1 is 10 percent more.
    void AddExitRate(const Data::ParamEffect& rate);
    void RemoveExitRate(const Data::ParamEffect& rate);

private:
    Data::ParamEffects StayEffects(const UnitController& unit) const;
    Data::ParamEffects ExitEffects(const UnitController& unit) const;
    Data::ParamEffects RaisedByIncome(const Data::ParamEffects& effects, double hours = 0) const;
    void Tell(Data::UnitIncomeMessage* message, const Data::ParamEffects& effects);

    IParamsContainer& params;
    Core::IMessageSender<Data::GameMessage>& gameMessenger;
    std::vector<Data::ParamEffect> exitRates;
};

} // namespace Game::Controller
