#include "Game/View/Looks/ModuleLevelView.h"

namespace Game::View {

void ModuleLevelView::ApplyLevel(int levelToShow) {
    Object().SetActive(IsShownAt(levelToShow));
}

bool ModuleLevelView::IsShownAt(int levelToShow) const {
    switch (show) {
    case Relation::Less:
        return levelToShow < level;
    case Relation::LessOrEquals:
        return levelToShow <= level;
    case Relation::Equals:
        return levelToShow == level;
    case Relation::GreaterOrEquals:
        return levelToShow >= level;
    case Relation::Greater:
        return levelToShow > level;
    }
    return false;
}

void ModuleLevelView::Describe(Engine::Description<ModuleLevelView>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleLevelView::show, &ModuleLevelView::level>();
}

} // namespace Game::View
