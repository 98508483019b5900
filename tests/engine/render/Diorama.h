// Reads the figures of a scene file without the scene itself, for tests and benchmarks of pictures.
#pragma once

#include "engine/render/SceneRenderer.h"
#include "engine/runtime/Json.h"
#include "engine/scene/ModelLibrary.h"

#include <cmath>
#include <fstream>
#include <sstream>

namespace Engine {

class Diorama {
public:
    struct Guest {
        SceneFigure figure;
        const AnimationClip* clip;
        float phase;
    };

    explicit Diorama(const std::string& root) {
        library.AddFolder(root + "/Assets/Models");
        Read(Open(root + "/Assets/Scenes/City.json"), {});
        Read(Open(root + "/tests/engine/render/Guests.json"), {});
    }

    std::vector<SceneFigure> MovingAt(float seconds) const {
        std::vector<SceneFigure> moving;
        for (const Guest& guest : guests) {
            SceneFigure figure = guest.figure;
            const float phase = std::fmod(seconds / guest.clip->Length() + guest.phase, 1.0f);
            const PosedClip posed[] = {{guest.clip, phase}};
            figure.pose = figure.figure->PoseOf(posed);
            moving.push_back(std::move(figure));
        }
        return moving;
    }

    ModelLibrary library;
    std::vector<SceneFigure> still;
    std::vector<Guest> guests;

private:
    static Json Open(const std::string& path) {
        std::ifstream file(path);
        std::stringstream text;
        text << file.rdbuf();
        return Json::Parse(text.str(), path);
    }

    void Read(const Json& record, const Matrix& outer) {
        Json place = Json::Object(), model;
        for (const auto& [key, value] : record.Members())
            if (key == "at" || key == "turn" || key == "scale")
                place[key] = value;
        const ModelNode node(place, "scene");
        const Matrix here = outer * Matrix::Place(node.at, Quaternion::Turn(node.turn), node.scale);
        if (const Json* found = record.Find("model"))
            AddModel(*found, here);
        if (const Json* kids = record.Find("kids"))
            for (const Json& kid : kids->Items())
                Read(kid, here);
    }

    void AddModel(const Json& value, const Matrix& place) {
        const Json* clip = value.Find("clip");
        Json record = Json::Object();
        if (value.IsText())
            record["use"] = value;
        else
            for (const auto& [key, part] : value.Members())
                if (key != "clip" && key != "phase" && key != "disc")
                    record[key] = part;
        const auto figure = std::make_shared<Figure>(library.Build(ModelNode(record, "scene")));
        SceneFigure item{figure, place, figure->PoseOf()};
        if (const Json* disc = value.Find("disc"))
            item.disc = float(disc->AsNumber());
        if (!clip)
            return still.push_back(std::move(item));
        const Json* phase = value.Find("phase");
        guests.push_back({std::move(item), library.FindClip(clip->AsText()), phase ? float(phase->AsNumber()) : 0});
    }
};

} // namespace Engine
