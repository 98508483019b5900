// A file of objects that can be made any number of times. As a field, files give it by its path: "Modules/Bed" for
// Templates/Modules/Bed.json.
#pragma once

#include "engine/scene/SceneObject.h"

#include <functional>

namespace Engine {

class Template {
public:
    Template() = default;
    explicit Template(std::string path) : path(std::move(path)) {}

    const std::string& Path() const { return path; }
    explicit operator bool() const { return !path.empty(); }
    bool operator==(const Template&) const = default;

    // Makes the objects as the parent's last child, injects them from the scope and brings them to life. `prepare` is
    // called in between, when all is built and nothing injected: to give it a place, to make it known to the scope.
    SceneObject& Make(SceneObject& parent, Scope* scope = nullptr,
                      const std::function<void(SceneObject&)>& prepare = {}) const;

private:
    std::string path;
};

template <>
struct TypeOf<Template> {
    static Json Save(const Template& value, Saver&) { return value ? Json(value.Path()) : Json(); }
    static void Load(Template& value, const Json& json, Loader&);
    static bool IsDefault(const Template& value) { return !value; }
};

} // namespace Engine
