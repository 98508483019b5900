#include "engine/scene/Model.h"

#include <stdexcept>

namespace Engine {

std::optional<Solid> ModelNode::GetSolid() const {
    std::vector<std::pair<Solid::Kind, Vector3>> shapes;
    if (box)
        shapes.push_back({Solid::Kind::Box, *box});
    if (ball)
        shapes.push_back({Solid::Kind::Ball, *ball});
    if (ring)
        shapes.push_back({Solid::Kind::Ring, {ring->x, ring->y, ring->x}});
    if (cyl.size() == 2 || cyl.size() == 3)
        shapes.push_back({Solid::Kind::Cylinder, {cyl[0], cyl[1], cyl.size() == 3 ? cyl[2] : cyl[0]}});
    else if (!cyl.empty())
        throw std::invalid_argument("A cylinder has two or three measures.");
    if (shapes.size() > 1)
        throw std::invalid_argument("A node draws only one shape.");
    if (shapes.empty())
        return {};
    const auto [kind, size] = shapes.front();
    const bool hangs = kind == Solid::Kind::Ball || kind == Solid::Kind::Ring;
    return Solid{kind, size, round, corner, taper, anchor.value_or(hangs ? Anchor::Middle : Anchor::Base)};
}

ModelNode ModelNode::Using(std::string model, Slots with) {
    ModelNode node;
    node.use = std::move(model);
    node.with = std::move(with);
    return node;
}

Json TypeOf<ModelNode>::Save(const ModelNode& node, Saver& saver) {
    return Class::Of<ModelNode>().Save(&node, saver);
}

void TypeOf<ModelNode>::Load(ModelNode& node, const Json& json, Loader& loader) {
    if (json.IsText())
        node.use = json.AsText();
    else
        Class::Of<ModelNode>().Load(&node, json, loader);
}

void ModelNode::Repeat::Describe(Description<Repeat>& d) {
    d.Authored<&Repeat::n, &Repeat::step, &Repeat::turn>();
}

void ModelNode::Describe(Description<ModelNode>& d) {
    d.Authored<&ModelNode::box, &ModelNode::ball, &ModelNode::cyl, &ModelNode::ring, &ModelNode::round,
               &ModelNode::corner, &ModelNode::taper, &ModelNode::anchor, &ModelNode::color, &ModelNode::glow,
               &ModelNode::evening, &ModelNode::light, &ModelNode::pattern, &ModelNode::noshadow, &ModelNode::name,
               &ModelNode::at, &ModelNode::turn, &ModelNode::scale, &ModelNode::kids, &ModelNode::use, &ModelNode::with,
               &ModelNode::repeat>();
}

void Model::Describe(Description<Model>& d) {
    d.Authored<&Model::slots, &Model::nodes>();
}

} // namespace Engine
