// Small things to do with the objects of a scene.
#pragma once

#include "engine/scene/SceneObject.h"

#include <string>
#include <vector>

namespace Korvane::Helpers {

// The component of that class on the object at that path below this one; none when either is missing.
template <class T>
T* Find(Engine::SceneObject& object, std::string_view path) {
    Engine::SceneObject* const found = object.Find(path);
    return found ? found->Get<T>() : nullptr;
}

// Switches an object on or off that need not be there.
void Show(const Engine::Ref<Engine::SceneObject>& object, bool isShown);

// How many objects it stands on; 0 for one that stands in the scene itself.
int GetNestingDepth(const Engine::SceneObject& object);
// The object itself, its parent, and so on up to the scene.
std::vector<Engine::SceneObject*> GetAscending(Engine::SceneObject& object);
// "/Panel/Close"
std::string GetScenePath(const Engine::SceneObject& object);

// Gives the object's name a suffix in parentheses, in place of the one it has: "Guest(3)". An empty one removes it.
void SetNamePostfix(Engine::SceneObject& object, std::string_view postfix);

// Rows of a list: the one at that index. The cache holds those that are there already, or is empty at first; missing
// ones are copied from the first row, stand under the same parent and are injected from the scope. None when there is
// no row to copy.
template <class T>
T* GetChildOrClone(Engine::Component& component, int index, std::vector<T*>& cache, Engine::Scope* scope = nullptr) {
    if (cache.empty())
        cache = component.Object().GetAllInChildren<T>();
    if (index < 0 || cache.empty())
        return nullptr;
    while (int(cache.size()) <= index)
        cache.push_back(cache.front()->Object().Copy(nullptr, scope).template Get<T>());
    return cache[size_t(index)];
}

} // namespace Korvane::Helpers
