#include "engine/scene/ModelView.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Animator.h"
#include "engine/scene/ModelLibrary.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

struct ActiveModels {
    std::vector<ModelView*> views;
};

} // namespace

const std::vector<ModelView*>& ModelView::Active() {
    return Program::Part<ActiveModels>().views;
}

void ModelView::OnEnable() {
    Program::Part<ActiveModels>().views.push_back(this);
}

void ModelView::OnDisable() {
    std::erase(Program::Part<ActiveModels>().views, this);
}

void ModelView::SetModel(ModelNode newModel) {
    model = std::move(newModel);
    figure = nullptr;
}

void ModelView::ReadModel(const Json& json) {
    Loader loader(Form::Authored);
    LoadValue(model, json, loader);
    figure = nullptr;
}

void ModelView::SetSlot(const std::string& slot, std::string value) {
    model.with[slot] = std::move(value);
    figure = nullptr;
}

const std::shared_ptr<const Figure>& ModelView::GetFigure() const {
    if (!figure)
        figure = ModelLibrary::Current().Share(model);
    return figure;
}

bool ModelView::IsAnimated() const {
    return clip || Object().Get<Animator>();
}

Pose ModelView::CurrentPose() const {
    if (const Animator* const animator = Object().Get<Animator>())
        return GetFigure()->PoseOf(animator->Clips());
    if (!clip)
        return GetFigure()->PoseOf();
    const float at = float(std::fmod(FrameLoop::Current().Now(Clock::Scaled) / clip->Length() + phase, 1.0));
    const PosedClip posed[] = {{clip, at}};
    return GetFigure()->PoseOf(posed);
}

Matrix ModelView::Place() const {
    const Transform& world = Object().World();
    return effect * Matrix::Place(world.position, world.rotation, world.scale);
}

Bounds ModelView::GetBounds() const {
    return Place().Around(GetFigure()->GetBounds());
}

void ModelView::Describe(Description<ModelView>& d) {
    d.Bases<Component>();
    d.Authored<&ModelView::model, &ModelView::tint, &ModelView::glow, &ModelView::disc, &ModelView::clip,
               &ModelView::phase>();
}

} // namespace Engine
