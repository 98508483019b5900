/*
 * Makes live objects from a template's path: the records are loaded and built, hung below the
 * parent, shown to `prepare` and only then brought into the current scene.
 */
#include "engine/scene/Template.h"

#include "engine/scene/ObjectBuilder.h"
#include "engine/scene/ObjectRecord.h"
#include "engine/scene/Scene.h"

#include <stdexcept>

namespace Engine {

SceneObject& Template::Make(SceneObject& parent, Scope* scope, const std::function<void(SceneObject&)>& prepare) const {
    if (!*this)
        throw std::logic_error("A template without a path can't be made.");
    const std::string file = "Templates/" + path;
    SceneObject& object = ObjectBuilder(ObjectRecords::Load(file), file + ".json").Finish();
    object.Attach(parent);
    try {
        if (prepare)
            prepare(object);
    } catch (...) {
        // Already hung below the parent, the object would stay there after a failed `prepare`.
        object.Destroy();
        throw;
    }
    Scenes::Current().Bring(object, scope);
    return object;
}

void TypeOf<Template>::Load(Template& value, const Json& json, Loader&) {
    value = Template(json.AsText());
    // An empty path passes as no template.
    if (value && !ObjectRecords::Exists("Templates/" + value.Path()))
        throw std::invalid_argument("there is no template '" + value.Path() + "'");
}

} // namespace Engine
