#include "Game/UI/Congratulations/CongratulationUI.h"
#include "Game/UI/Congratulations/NewModals.h"

namespace Game::UI {

using Engine::Class;

void RegisterCongratulations() {
    Class::Register<CongratulationUI, CongratulationUI::CongratulationModule, CongratulationUI::CongratulationArea,
                    CongratulationUI::CongratulationTalent, CongratulationUI::CongratulationLocation>();
    Class::Register<NewLocationPopupModal, NewBuildingPopupModal, NewAreaModal, NewTalentModal>();
}

} // namespace Game::UI
