#include "Game/UI/Modules/SubmodulesOrder.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/ModuleView.h"

#include <algorithm>
#include <array>
#include <map>

namespace Game::UI {

using View::ModuleView;

namespace {

using Key = std::array<double, 3>;

double PriceOf(const Data::ModuleInfo& info, int grade) {
    const Data::ParamEffect* const cost = info.GetGrade(grade).TryGetSince(Data::ParamIds::MoneySoft());
    return cost ? std::abs(cost->value) : 0;
}

// Its place among its siblings, as a part of the place of what it stands on, and so on up to the module.
double SceneOrder(const ModuleView& view, const ModuleView& module) {
    double order = 0;
    for (const Engine::SceneObject* node = &view.Object(); node && node != &module.Object(); node = node->Parent()) {
        const size_t children = node->Children().size();
        order = (children ? order / double(children) : 0) + node->SiblingIndex();
    }
    return order;
}

} // namespace

std::vector<ModuleView*> SubmodulesInOrder(ModuleView& module) {
    struct Part {
        ModuleView* view;
        Key key;
    };
    struct Kind {
        Key smallest;
        size_t first; // keeps kinds together that are equal in everything
    };
    std::vector<Part> parts;
    std::map<const Data::ModuleId*, Kind> kinds;
    for (ModuleView* const view : module.Submodules()) {
        if (Data::SpecializationIds::TryGetOf(view->Id()))
            continue; // chosen elsewhere
        const Data::ModuleInfo& info = view->State().Info();
        const Key key{PriceOf(info, 0), PriceOf(info, 1), SceneOrder(*view, module)};
        Key& smallest = kinds.try_emplace(view->Id(), Kind{key, parts.size()}).first->second.smallest;
        std::ranges::transform(smallest, key, smallest.begin(), [](double a, double b) { return std::min(a, b); });
        parts.push_back({view, key});
    }
    std::ranges::stable_sort(parts, {}, [&](const Part& part) {
        const Kind& kind = kinds.at(part.view->Id());
        return std::tuple(kind.smallest, kind.first, part.key);
    });
    std::vector<ModuleView*> views;
    if (module.State().Info().grades.size() > 1)
        views.push_back(&module);
    for (const Part& part : parts)
        views.push_back(part.view);
    return views;
}

} // namespace Game::UI
