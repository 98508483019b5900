// Everything that can be shown: the palette's colours, the models and the clips, read from `Models/*.json` of the
// content folders. A file is {"palette": {name: colour}, "models": {name: model}, "clips": {name: clip}}.
#pragma once

#include "engine/scene/Figure.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class ModelLibrary {
public:
    // Takes over what a file holds. Names that are there already are replaced. `where` names the file in errors.
    void Add(const Json& file, const std::string& where);
    void AddFolder(const std::string& folder);

    // The figure of a node. What fills a slot reaches the models used further inside too. Unknown colours, models and
    // slots are a std::runtime_error.
    Figure Build(const ModelNode& node) const;
    // The figure of a model, shared by all who ask for the same.
    std::shared_ptr<const Figure> Build(const std::string& model, const Slots& with = {});

    // None when there is no clip of that name.
    const AnimationClip* FindClip(std::string_view name) const;
    Color FindColor(std::string_view name) const;

    const auto& Models() const { return models; }
    const auto& Clips() const { return clips; }

private:
    std::map<std::string, Color, std::less<>> palette;
    std::map<std::string, Model, std::less<>> models;
    std::map<std::string, AnimationClip, std::less<>> clips;
    std::map<std::string, std::shared_ptr<const Figure>> figures;
};

} // namespace Engine
