#include "engine/scene/References.h"

#include <stdexcept>

namespace Engine::Detail {

SceneObject& FindReferred(const std::string& path, Loader& loader) {
    auto* const objectLoader = dynamic_cast<ObjectFieldLoader*>(&loader);
    if (!objectLoader)
        throw std::invalid_argument("only the files of scenes and templates can refer to objects");
    for (SceneObject* const top : objectLoader->tops)
        if (SceneObject* const found = top->Find(path))
            return *found;
    throw std::invalid_argument("there is no object '" + path + "'");
}

void ThrowHasNo(const std::type_info& component) {
    throw std::invalid_argument("that object has no " + Class::NameOf(component));
}

} // namespace Engine::Detail
