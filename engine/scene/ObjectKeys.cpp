/*
 * Keeps what each file key does in one table and looks it up by key and kind of value.
 */
#include "engine/scene/ObjectKeys.h"

#include "engine/runtime/Program.h"

#include <stdexcept>

namespace Engine {

void ObjectKeys::Register(const std::string& key, Set set, std::optional<Json::Kind> kind) {
    Program::Part<ObjectKeys>().keys[{key, kind}] = std::move(set);
}

void ObjectKeys::Apply(SceneObject& object, const std::string& key, const Json& value) {
    const auto& keys = Program::Part<ObjectKeys>().keys;
    // An entry for just this kind of value wins; one registered without a kind is the fallback for
    // the rest.
    auto found = keys.find({key, value.Type()});
    if (found == keys.end())
        found = keys.find({key, std::nullopt});
    if (found == keys.end())
        throw std::invalid_argument("objects have no such key, or not with such a value");
    found->second(object, value);
}

} // namespace Engine
