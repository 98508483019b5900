// Reads the figures of a scene file without the scene itself, for tests and benchmarks of pictures.
#pragma once

#include "engine/render/SceneRenderer.h"
#include "engine/runtime/Content.h"
#include "engine/runtime/Program.h"
#include "engine/scene/ModelLibrary.h"

#include <cmath>
#include <fstream>

namespace Engine {

class Diorama {
public:
    struct Guest {
        SceneFigure figure;
        const AnimationClip* clip;
        float phase;
    };

    explicit Diorama(const std::string& guestsFile) {
        Read(Content::ReadJson("Scenes/City.json"), {});
        std::ifstream file(guestsFile);
        Read(Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}), guestsFile), {});
    }
    static ModelNode ReadNode(const Json& record) {
        ModelNode node;
        FromJson(node, record, Form::Authored);
        return node;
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

    std::vector<SceneFigure> still;
    std::vector<Guest> guests;

private:
    void Read(const Json& record, const Matrix& outer) {
        Json place = Json::Object(), model;
        for (const auto& [key, value] : record.Members())
            if (key == "at" || key == "turn" || key == "scale")
                place[key] = value;
        const ModelNode node = ReadNode(place);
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
        const auto figure = std::make_shared<Figure>(ModelLibrary::Current().Build(ReadNode(record)));
        SceneFigure item{figure, place, figure->PoseOf()};
        if (const Json* disc = value.Find("disc"))
            item.disc = float(disc->AsNumber());
        if (!clip)
            return still.push_back(std::move(item));
        const Json* phase = value.Find("phase");
        guests.push_back(
            {std::move(item), ModelLibrary::Current().FindClip(clip->AsText()), phase ? float(phase->AsNumber()) : 0});
    }
};

} // namespace Engine
