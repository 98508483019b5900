// The lower-case keys of object files: each sets something of an object or one of its engine components. Every floor
// adds its own when the program starts.
#pragma once

#include "engine/runtime/Json.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

namespace Engine {

class SceneObject;

class ObjectKeys {
public:
    using Set = std::function<void(SceneObject& object, const Json& value)>;

    // When a kind of value is given, the key does this for such values only.
    static void Register(const std::string& key, Set set, std::optional<Json::Kind> kind = std::nullopt);
    // Throws when no floor knows the key, or not with such a value.
    static void Apply(SceneObject& object, const std::string& key, const Json& value);

private:
    std::map<std::pair<std::string, std::optional<Json::Kind>>, Set> keys;
};

} // namespace Engine
