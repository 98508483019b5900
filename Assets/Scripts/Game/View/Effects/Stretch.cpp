#include "Game/View/Effects/Stretch.h"

#include "engine/scene/ModelView.h"
#include "engine/scene/SceneObject.h"

namespace Game::View {

using Engine::Matrix;
using Engine::Vector3;

void DrawStretched(const Engine::SceneObject& object, Vector3 stretch, float lift) {
    const Engine::Transform& place = object.World();
    const Engine::Quaternion back = place.rotation.Inverse();
    const bool isAtRest = stretch == Vector3{1, 1, 1} && lift == 0;
    const Matrix effect = isAtRest ? Matrix()
                                   : Matrix::Place(place.position + Vector3{0, lift, 0}, place.rotation, stretch) *
                                         Matrix::Place(back * -place.position, back);
    for (auto* const model : object.GetAllInChildren<Engine::ModelView>(true)) {
        model->effect = effect;
        if (!model->GetFigure()->lamps.empty())
            model->SetEnabled(stretch != Vector3{0, 0, 0}); // lamps shine however small they are drawn
    }
}

} // namespace Game::View
