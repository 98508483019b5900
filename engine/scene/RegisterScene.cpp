/*
 * Tells the tables of classes, operations and keys what files may use from this floor.
 */
#include "engine/scene/RegisterScene.h"

#include "engine/scene/Animator.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Collider.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/Operations.h"
#include "engine/scene/ScopeObject.h"
#include "engine/scene/Sunlight.h"

namespace Engine {
namespace {

Vector3 VectorOf(const Json& json) {
    Vector3 vector;
    ReadValue(vector, json);
    return vector;
}

} // namespace

void RegisterScene() {
    Class::Register<Component, ScopeObject, Collider, ModelView, Animator, AnimatorController, Camera, Sunlight>();
    Operations::Register("SetActive", &SceneObject::SetActive);
    Operations::Register("Destroy", &SceneObject::Destroy);
    // "at" and "turn" are bound to lists, which leaves the same keys free for another meaning with
    // other kinds of value; such a value fails in ObjectKeys::Apply as long as nobody has
    // registered it.
    ObjectKeys::Register(
        "at", [](SceneObject& o, const Json& v) { o.SetLocalPosition(VectorOf(v)); }, Json::Kind::List);
    ObjectKeys::Register(
        "turn", [](SceneObject& o, const Json& v) { o.SetLocalRotation(Quaternion::Turn(VectorOf(v))); },
        Json::Kind::List);
    ObjectKeys::Register("model", [](SceneObject& o, const Json& v) { o.GetOrAdd<ModelView>().ReadModel(v); });
    // Bound to no kind, so whatever ReadValue can read as a vector will do.
    ObjectKeys::Register("scale", [](SceneObject& o, const Json& v) { o.SetLocalScale(VectorOf(v)); });
}

} // namespace Engine
