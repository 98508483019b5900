// A part of a module's look that belongs to certain levels: a direct child of the module's object.
//
//     {"name": "Level2", "ModuleLevelView": {"show": "Equals", "level": 2}}
#pragma once

#include "engine/scene/Component.h"

namespace Game::View {

class ModuleLevelView : public Engine::Component {
public:
    enum class Relation { Less, LessOrEquals, Equals, GreaterOrEquals, Greater };

    // Shows or hides the object.
    virtual void ApplyLevel(int levelToShow);

    // "show": how the module's level has to compare with "level".
    static void Describe(Engine::Description<ModuleLevelView>& d);

protected:
    bool IsShownAt(int levelToShow) const;

private:
    Relation show = Relation::GreaterOrEquals;
    int level = 0;
};

} // namespace Game::View
