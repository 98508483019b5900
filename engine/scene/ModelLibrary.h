// Everything that can be shown: the palette's colours, the models and the clips. A file below Models/ holds
// {"palette": {name: colour}, "models": {name: model}, "clips": {name: clip}}, or some of them.
#pragma once

#include "engine/scene/Figure.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class ModelLibrary {
public:
    // The one of the running program, with everything that its content folders hold.
    static ModelLibrary& Current();

    // Adds what a file holds. A name that is there already is a mistake, and so is anything that doesn't belong there;
    // the exception says where.
    void Add(const Json& file, const std::string& where);

    // The figure of a node. What fills a slot reaches the models used further inside too. Unknown colours, models and
    // slots are a std::runtime_error.
    Figure Build(const ModelNode& node) const;
    // The same; whoever uses a model with the same slots shares its figure.
    std::shared_ptr<const Figure> Share(const ModelNode& node);

    // None when there is no clip of that name.
    AnimationClip* FindClip(std::string_view name);
    Color FindColor(std::string_view name) const;

    const auto& Models() const { return everything.models; }
    const auto& Clips() const { return everything.clips; }

private:
    struct Everything {
        std::map<std::string, Color, std::less<>> palette;
        std::map<std::string, Model, std::less<>> models;
        std::map<std::string, AnimationClip, std::less<>> clips;
        static void Describe(Description<Everything>& d);
    };

    Everything everything;
    std::map<std::pair<std::string, Slots>, std::weak_ptr<const Figure>> figures; // those in use
};

} // namespace Engine
