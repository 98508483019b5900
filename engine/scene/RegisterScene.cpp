#include "engine/scene/RegisterScene.h"

#include "engine/scene/ObjectKeys.h"
#include "engine/scene/SceneScope.h"

namespace Engine {
namespace {

Vector3 VectorOf(const Json& json) {
    Vector3 vector;
    ReadValue(vector, json);
    return vector;
}

} // namespace

void RegisterScene() {
    Class::Register<Component, SceneScope>();
    ObjectKeys::Register(
        "at", [](SceneObject& o, const Json& v) { o.SetLocalPosition(VectorOf(v)); }, Json::Kind::List);
    ObjectKeys::Register(
        "turn", [](SceneObject& o, const Json& v) { o.SetLocalRotation(Quaternion::Turn(VectorOf(v))); },
        Json::Kind::List);
    ObjectKeys::Register("scale", [](SceneObject& o, const Json& v) { o.SetLocalScale(VectorOf(v)); });
}

} // namespace Engine
