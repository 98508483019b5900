// Shows a model at its object's place. The "model" of an object in a file is the name of a model or a node of one:
//
//     {"name": "Stool", "at": [1, 0, 2], "model": {"use": "stool", "with": {"seat": "teal"}}}
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Figure.h"

#include <memory>
#include <vector>

namespace Engine {

class ModelView final : public Component {
public:
    // All that are switched on, in the order in which they were.
    static const std::vector<ModelView*>& Active();

    Color tint;     // multiplies the model's colours
    float glow = 0; // lets all of it shine, from 0 to 1
    float disc = 0; // the radius of the soft shade under its feet
    // Moves, turns or stretches in the world what is drawn. The object stays as it is, with its walls and places.
    Matrix effect;
    // Plays this clip over and over, from this share of its length on. An animator on the same object goes before it.
    AnimationClip* clip = nullptr;
    float phase = 0;

    const ModelNode& Model() const { return model; }
    void SetModel(ModelNode newModel);
    // Changes it as a file says.
    void ReadModel(const Json& json);
    // Fills a slot of the model with another colour or model.
    void SetSlot(const std::string& slot, std::string value);

    const std::shared_ptr<const Figure>& GetFigure() const;
    bool IsAnimated() const;
    Pose CurrentPose() const;
    Matrix Place() const;
    // The smallest box in the world around the model at rest.
    Bounds GetBounds() const;

    static void Describe(Description<ModelView>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    ModelNode model;
    mutable std::shared_ptr<const Figure> figure; // none until it is asked for
};

} // namespace Engine
