#include "Game/UI/Modals/SavingModal.h"

#include "engine/runtime/Enum.h"
#include "engine/runtime/Program.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void SavingModal::Tell(Korvane::Persistence::Distributor::Error trouble) {
    advice->SetArgument(0, Engine::Program::Current().Options().saveFolder);
    advice->SetID("saving_" + std::string(Engine::EnumName(trouble)));
}

void SavingModal::Describe(Engine::Description<SavingModal>& d) {
    d.Bases<Component>();
    d.Authored<&SavingModal::advice>();
}

} // namespace Game::UI
