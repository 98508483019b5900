#include "Game/UI/Modals/SavingModal.h"

#include "Core/Extensions/TimeExtensions.h"
#include "engine/canvas/Font.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Program.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

// A path begins a line of its own. As it has no spaces, lines may end after each slash in it and within long names.
static std::string InLines(std::string_view path) {
    constexpr int LongName = 20; // letters, however wide
    std::string text = "\n";
    for (int letters = 0; !path.empty();) {
        const std::string_view rest = path;
        letters = Engine::TakeCharacter(path) == '/' ? LongName : letters + 1;
        text += rest.substr(0, rest.size() - path.size());
        if (letters == LongName) {
            text += Core::ZeroWidthSpace;
            letters = 0;
        }
    }
    return text;
}

void SavingModal::Tell(Korvane::Persistence::Distributor::Error trouble) {
    advice->SetArgument(0, InLines(Engine::Program::Current().Options().saveFolder));
    advice->SetID("saving_" + std::string(Engine::EnumName(trouble)));
}

void SavingModal::Describe(Engine::Description<SavingModal>& d) {
    d.Bases<Component>();
    d.Authored<&SavingModal::advice>();
}

} // namespace Game::UI
