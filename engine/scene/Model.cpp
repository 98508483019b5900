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
    d.Authored("n", &Repeat::n);
    d.Authored("step", &Repeat::step);
    d.Authored("turn", &Repeat::turn);
}

void ModelNode::Describe(Description<ModelNode>& d) {
    d.Authored("box", &ModelNode::box);
    d.Authored("ball", &ModelNode::ball);
    d.Authored("cyl", &ModelNode::cyl);
    d.Authored("ring", &ModelNode::ring);
    d.Authored("round", &ModelNode::round);
    d.Authored("corner", &ModelNode::corner);
    d.Authored("taper", &ModelNode::taper);
    d.Authored("anchor", &ModelNode::anchor);
    d.Authored("color", &ModelNode::color);
    d.Authored("glow", &ModelNode::glow);
    d.Authored("light", &ModelNode::light);
    d.Authored("pattern", &ModelNode::pattern);
    d.Authored("noshadow", &ModelNode::noshadow);
    d.Authored("name", &ModelNode::name);
    d.Authored("at", &ModelNode::at);
    d.Authored("turn", &ModelNode::turn);
    d.Authored("scale", &ModelNode::scale);
    d.Authored("kids", &ModelNode::kids);
    d.Authored("use", &ModelNode::use);
    d.Authored("with", &ModelNode::with);
    d.Authored("repeat", &ModelNode::repeat);
}

void Model::Describe(Description<Model>& d) {
    d.Authored("slots", &Model::slots);
    d.Authored("nodes", &Model::nodes);
}

} // namespace Engine
