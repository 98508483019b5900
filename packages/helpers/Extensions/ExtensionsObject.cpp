/*
 * Walks up the parents of scene objects, where the topmost one, which has no parent, counts as the
 * scene itself, and edits the suffix of names.
 */
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Korvane::Helpers {

void Show(const Engine::Ref<Engine::SceneObject>& object, bool isShown) {
    if (object)
        object->SetActive(isShown);
}

int GetNestingDepth(const Engine::SceneObject& object) {
    const Engine::SceneObject* const parent = object.Parent();
    // For Close on Panel in the scene: Panel gives 0, so Close gives 1.
    return parent && parent->Parent() ? 1 + GetNestingDepth(*parent) : 0;
}

std::vector<Engine::SceneObject*> GetAscending(Engine::SceneObject& object) {
    std::vector<Engine::SceneObject*> ascending;
    for (Engine::SceneObject* each = &object; each->Parent(); each = each->Parent())
        ascending.push_back(each);
    return ascending;
}

std::string GetScenePath(const Engine::SceneObject& object) {
    return "/" + object.Path();
}

void SetNamePostfix(Engine::SceneObject& object, std::string_view postfix) {
    std::string& name = object.name;
    const size_t parenthesis = name.rfind('(');
    // "Guest(3)" loses its suffix here, but a name that is all parentheses is kept, so "(3)" with
    // postfix 4 becomes "(3)(4)".
    if (name.ends_with(')') && parenthesis != std::string::npos && parenthesis > 0)
        name.erase(parenthesis);
    if (!postfix.empty())
        name.append("(").append(postfix).append(")");
}

} // namespace Korvane::Helpers
