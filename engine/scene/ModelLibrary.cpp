#include "engine/scene/ModelLibrary.h"

#include "engine/runtime/Json.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace Engine {
namespace {

// Lays the tree of one model flat.
class FigureBuilder {
public:
    FigureBuilder(const ModelLibrary& library, Figure& figure) : library(library), figure(figure) {
        figure.joints.push_back({.parent = -1, .scale = {1, 1, 1}});
    }

    // Where a node hangs, and what the slots hold there.
    struct Place {
        int joint = 0;
        Matrix matrix;
        bool shadow = true;
        Slots given, defaults;
        int depth = 0;
    };

    void Add(const ModelNode& node, const Place& outer) {
        for (int i = 0; i < node.repeat; ++i) {
            const Vector3 at = node.at + node.repeatStep * float(i), turn = node.turn + node.repeatTurn * float(i);
            Place place = outer;
            place.shadow = outer.shadow && node.shadow;
            if (node.name.empty())
                place.matrix = outer.matrix * Matrix::Place(at, Quaternion::Turn(turn), node.scale);
            else {
                place.joint = int(figure.joints.size());
                place.matrix = {};
                figure.joints.push_back({node.name, outer.joint, outer.matrix, at, turn, node.scale});
            }
            if (node.shape)
                figure.parts.push_back({*node.shape, place.joint, place.matrix,
                                        library.FindColor(Resolve(node.color, outer)), node.glow, node.pattern,
                                        place.shadow});
            if (!node.use.empty())
                Use(Resolve(node.use, outer), node.with, place);
            for (const ModelNode& kid : node.kids)
                Add(kid, place);
        }
    }

private:
    static std::string Resolve(const std::string& name, const Place& place) {
        if (!name.starts_with('$'))
            return name;
        const std::string_view slot = std::string_view(name).substr(1);
        const std::string* value = place.given.Find(slot);
        if (!value)
            value = place.defaults.Find(slot);
        if (!value)
            throw std::runtime_error("Nothing fills the slot \"" + name + "\".");
        return *value;
    }

    void Use(const std::string& name, const Slots& with, Place place) {
        if (name == "none")
            return;
        const auto found = library.Models().find(name);
        if (found == library.Models().end())
            throw std::runtime_error("There is no model \"" + name + "\".");
        if (++place.depth > 20)
            throw std::runtime_error("The model \"" + name + "\" uses itself.");
        const Place outer = place;
        for (const auto& [slot, value] : with)
            place.given.Set(slot, Resolve(value, outer));
        for (const auto& [slot, value] : found->second.slots)
            place.defaults.Set(slot, value);
        for (const ModelNode& node : found->second.nodes)
            Add(node, place);
    }

    const ModelLibrary& library;
    Figure& figure;
};

template <class Map, class... Arguments>
void Replace(Map& map, const std::string& name, Arguments&&... arguments) {
    map.erase(name);
    map.try_emplace(name, std::forward<Arguments>(arguments)...);
}

} // namespace

void ModelLibrary::Add(const Json& file, const std::string& where) {
    figures.clear();
    for (const auto& [section, entries] : file.Members())
        for (const auto& [name, value] : entries.Members()) {
            const std::string place = where + ": " + section + "." + name;
            Color color;
            if (section == "palette") {
                if (!Color::TryParse(value.AsText(), color))
                    throw std::runtime_error(place + ": \"" + value.AsText() + "\" is no colour.");
                Replace(palette, name, color);
            } else if (section == "models")
                Replace(models, name, value, place);
            else if (section == "clips")
                Replace(clips, name, name, value);
            else
                throw std::runtime_error(place + ": A file of models has no such section.");
        }
}

void ModelLibrary::AddFolder(const std::string& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".json")
            files.push_back(entry.path());
    std::ranges::sort(files);
    for (const auto& path : files) {
        std::ifstream file(path);
        std::stringstream text;
        text << file.rdbuf();
        Add(Json::Parse(text.str(), path.string()), path.string());
    }
}

Figure ModelLibrary::Build(const ModelNode& node) const {
    Figure figure;
    FigureBuilder(*this, figure).Add(node, {});
    return figure;
}

std::shared_ptr<const Figure> ModelLibrary::Build(const std::string& model, const Slots& with) {
    std::string key = model;
    for (const auto& [slot, value] : with)
        key += "," + slot + "=" + value;
    auto& figure = figures[key];
    if (!figure) {
        ModelNode node;
        node.use = model;
        node.with = with;
        figure = std::make_shared<Figure>(Build(node));
    }
    return figure;
}

const AnimationClip* ModelLibrary::FindClip(std::string_view name) const {
    const auto found = clips.find(name);
    return found == clips.end() ? nullptr : &found->second;
}

Color ModelLibrary::FindColor(std::string_view name) const {
    const auto found = palette.find(name);
    if (found == palette.end())
        throw std::runtime_error("The palette has no colour \"" + std::string(name) + "\".");
    return found->second;
}

} // namespace Engine
