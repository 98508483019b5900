// When a new room stands, what it brings in each hour rises over it and flies to the location's income.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Template.h"

namespace Game::Data {
class ParamId;
}
namespace Game::View {
class LocationView;
class ModuleView;
} // namespace Game::View

namespace Game::UI {

class ParamsUITargetProvider;
class Stage;

class IncomeGains : public Engine::Component {
public:
    // "gainPrefab": its text "Amount" gets the number; "income": the parameter that counts.
    static void Describe(Engine::Description<IncomeGains>& d);

protected:
    void OnStart() override;

private:
    Engine::Task<> ShowAsync(View::ModuleView* room);

    Engine::Template gainPrefab;
    Data::ParamId* income = nullptr;
    View::LocationView* locationView = nullptr;
    ParamsUITargetProvider* targetProvider = nullptr;
    const Stage* stage = nullptr;
};

} // namespace Game::UI
