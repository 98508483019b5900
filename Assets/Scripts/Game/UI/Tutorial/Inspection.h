// "inspection": the doctor fetches somebody who forgot to rest, and Pip explains what heroes need.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class NecessitiesController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class NecessitiesInfo;
class UnitsGroup;
} // namespace Game::Data
namespace Game::View {
class FatalUnitsRemovalView;
class UnitsView;
} // namespace Game::View

namespace Game::UI::Tutorial {

class Inspection final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "inspection"; }

    // "forcedSpawnedUnit": who comes when nobody has collapsed, or nobody is there to tap, and collapses at the first
    // owned "forceSpawnUnitModule"; "guests"; the decorations "necessitiesNamesPrefab" and "necessitiesRangesPrefab",
    // whose sliders show how needs run low; "characterPrefab": the doctor in the window, "doctorPrefab": on the
    // landing.
    static void Describe(Engine::Description<Inspection>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override;
    bool IsStillTime() const override { return !hasArrived; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    // How many the doctor will take. There is always somebody.
    int CountFatals();
    void LetCollapse(View::UnitView& unit) const;
    // Begins a speech of his.
    Passing<TutorialSpeechModal> ShowDoctor() const;
    Engine::Task<> IntroduceDoctorAsync();
    Engine::Task<> ExplainNeedsAsync();
    Engine::Task<> CollectAsync();
    Engine::Task<> TellLossAsync(int fatalsCount);
    View::UnitView* FindGuest() const;
    Engine::Task<> ShowGuestAsync(Engine::Ref<View::UnitView> guest);

    Data::UnitId* forcedSpawnedUnit = nullptr;
    Data::ModuleId* forceSpawnUnitModule = nullptr;
    Data::UnitsGroup* guests = nullptr;
    Engine::Template necessitiesNamesPrefab, necessitiesRangesPrefab, characterPrefab, doctorPrefab;
    // Injected.
    Controller::NecessitiesController* necessities = nullptr;
    Controller::UnitsController* units = nullptr;
    View::UnitsView* unitsView = nullptr;

    Engine::Ref<View::FatalUnitsRemovalView> removalView; // none in a place without a doctor
    Engine::Ref<Engine::SceneObject> doctor;
    bool hasArrived = false; // his boat
};

} // namespace Game::UI::Tutorial
