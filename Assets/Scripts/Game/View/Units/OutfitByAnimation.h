// What a unit wears and holds while certain clips play: a ladle at the stove, nothing but skin in the bath. It stands
// beside the unit's model and animator controller, and fills slots of the model.
//
//     "OutfitByAnimation": {"outfits": [{"clips": ["stir"], "slots": {"tool": "ladle"}}]}
#pragma once

#include "engine/scene/AnimationClip.h"
#include "engine/scene/ModelView.h"

#include <functional>
#include <map>

namespace Game::View {

class OutfitByAnimation final : public Engine::Component {
public:
    // What it wears at other times.
    void ChangeUsual(const std::function<void(Engine::ModelView&)>& change);

    static void Describe(Engine::Description<OutfitByAnimation>& d);

protected:
    void OnCreate() override;

private:
    struct Outfit {
        std::vector<Engine::AnimationClip*> clips;
        std::map<std::string, std::string> slots;
        static void Describe(Engine::Description<Outfit>& d);
    };

    void PutOn(const Engine::AnimationClip* clip);
    // None: the usual.
    void Wear(const Outfit* next);

    std::vector<Outfit> outfits;
    const Outfit* worn = nullptr;
    Engine::ModelNode usual; // what it wears otherwise
};

} // namespace Game::View
