// How something on the merge board is made: its kind, from the first level to the last.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Grid;
class Icon;
} // namespace Engine
namespace Game::Data {
struct Mergable;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MergeReceiptModal final : public Engine::Component {
public:
    // "levelsPlace" has the first cell and "arrowsPlace" the first arrow; there is one between two cells of a row.
    static void Describe(Engine::Description<MergeReceiptModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> title, description;
    Engine::Ref<Engine::Grid> levelsPlace, arrowsPlace;
    Data::Mergable* mergable = nullptr; // injected
};

} // namespace Game::UI
