#include "engine/scene/References.h"

#include <span>
#include <stdexcept>

namespace Engine::Detail {

SceneObject& FindReferred(const std::string& path, Loader& loader) {
    auto* const objectLoader = dynamic_cast<ObjectFieldLoader*>(&loader);
    if (!objectLoader)
        throw std::invalid_argument("only the files of scenes and templates can refer to objects");
    // The nearest is the object itself: only paths with a point begin there, and they begin nowhere else.
    const std::span<SceneObject* const> tops = objectLoader->tops;
    const bool isFromHere = path == "." || path.starts_with("./");
    const std::string_view rest = isFromHere ? std::string_view(path).substr(path.size() > 1 ? 2 : 1) : path;
    for (SceneObject* const top : isFromHere ? tops.first(1) : tops.subspan(1))
        if (SceneObject* const found = top->Find(rest))
            return *found;
    throw std::invalid_argument("there is no object '" + path + "'");
}

void ThrowHasNo(const std::type_info& component) {
    throw std::invalid_argument("that object has no " + Class::NameOf(component));
}

} // namespace Engine::Detail
