/*
 * Turns paths into objects and objects back into paths. ObjectAt tries the path below each open
 * scene, then with a scene's name in front, then below the lasting objects, and throws if nothing
 * is found. PathTo writes the same bracket numbers that FindBelow reads, counted from 0 among
 * siblings of one name.
 */
#include "tools/playtest/ObjectPaths.h"

#include "engine/runtime/Numbers.h"
#include "engine/scene/Scene.h"

#include <stdexcept>

using namespace Engine;

namespace {

SceneObject* FindBelow(SceneObject& top, std::string_view path) {
    // Names may hold brackets, too: a job's is "Sleep[22_00-06_00]".
    if (SceneObject* const found = top.Find(path))
        return found;
    // In "List/Row[2]/Hire" the parent is "List", the name "Row" and the number 2; the search goes
    // on below that child with "Hire".
    const size_t open = path.find('['), close = path.find(']', open);
    if (open == path.npos || close == path.npos)
        return nullptr;
    const size_t slash = path.rfind('/', open), start = slash == path.npos ? 0 : slash + 1;
    const SceneObject* const parent = start == 0 ? &top : top.Find(path.substr(0, slash));
    // Counts down on children of that name only, so 2 reaches 0 at the third.
    std::optional<int> others = ParseNumber<int>(path.substr(open + 1, close - open - 1));
    if (parent && others)
        for (SceneObject* const child : parent->Children())
            if (child->name == path.substr(start, open - start) && (*others)-- == 0)
                return FindBelow(*child, path.substr(std::min(close + 2, path.size())));
    return nullptr;
}

// The path may begin with the scene's name, as the tree does.
SceneObject* Find(std::string_view path) {
    for (const auto& scene : Scenes::Current().Open())
        if (SceneObject* const found = FindBelow(scene->Root(), path))
            return found;
    const size_t end = std::min(path.find('/'), path.size());
    if (const Scene* const scene = Scenes::Current().Find(path.substr(0, end)))
        return FindBelow(scene->Root(), path.substr(std::min(end + 1, path.size())));
    return FindBelow(Scenes::Current().Lasting(), path);
}

} // namespace

SceneObject& ObjectAt(std::string_view path) {
    if (SceneObject* const object = Find(path))
        return *object;
    // The longest part of the path that leads somewhere helps to find the mistake.
    for (size_t end = path.rfind('/'); end != path.npos; end = path.rfind('/', end - 1)) {
        if (SceneObject* const above = Find(path.substr(0, end))) {
            std::string children;
            for (const SceneObject* child : above->Children())
                children += (children.empty() ? "" : ", ") + child->name;
            throw std::invalid_argument("There is no object '" + std::string(path) + "'. Below '" +
                                        std::string(path.substr(0, end)) + "' stand: " + children + ".");
        }
        // From 0, end - 1 would wrap round to npos and the search would start again from the end,
        // forever.
        if (end == 0)
            break;
    }
    throw std::invalid_argument("There is no object '" + std::string(path) + "'.");
}

// Climbs to the root, whose own name is left out. The first of several namesakes gets no bracket,
// the third gets "[2]".
std::string PathTo(const SceneObject& object) {
    if (!object.Parent())
        return "";
    const std::string above = PathTo(*object.Parent());
    int others = 0;
    for (const SceneObject* const child : object.Parent()->Children())
        if (child == &object)
            break;
        else if (child->name == object.name)
            others++;
    return (above.empty() ? "" : above + "/") + object.name + (others ? "[" + std::to_string(others) + "]" : "");
}
