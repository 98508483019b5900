/*
 * Starts no tween while one runs on the object, since a hop begun midway would multiply a scale
 * already enlarged.
 */
#include "Game/UI/Controls/Hop.h"

#include "Core/SceneTools/EaseSpline.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

void Hop(Engine::SceneObject& object, float scale, double seconds) {
    if (!Engine::Tween::IsAnyRunning(&object))
        Engine::Tween::Scale(object, object.LocalScale() * scale, seconds).SetEase(Core::EaseSpline::JumpAndReturn);
}

} // namespace Game::UI
