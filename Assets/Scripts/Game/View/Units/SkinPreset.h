// How a unit can look besides its usual self: a list of details, each of which is put on and taken off again.
//
//     "skins": [{"id": "Nightcap", "details": [
//       {"$type": "Game.View.SkinGameObject", "target": "Body/Zzz"},
//       {"$type": "Game.View.SkinSkinnedMesh", "target": "Body", "mesh": {"use": "guest", "with": {"hat":
//       "nightcap"}}}]}]
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/References.h"

namespace Game::View {

class ISkinDetail {
public:
    static constexpr bool MayBeMissing = true;
    virtual ~ISkinDetail() = default;
    virtual void Apply() = 0;
    virtual void Discard() = 0;
    static void Describe(Engine::Description<ISkinDetail>&) {}
};

struct SkinPreset {
    Data::UnitSkinId* id = nullptr;
    std::vector<std::shared_ptr<ISkinDetail>> details;

    void Apply() const;
    void Discard() const;
    static void Describe(Engine::Description<SkinPreset>& d);
};

// Switches an object on or off.
class SkinGameObject final : public ISkinDetail {
public:
    void Apply() override;
    void Discard() override;
    // "target", "activate": true unless said otherwise.
    static void Describe(Engine::Description<SkinGameObject>& d);

private:
    Engine::Ref<Engine::SceneObject> target;
    bool activate = true, wasActive = false;
};

// Shows another body.
class SkinSkinnedMesh final : public ISkinDetail {
public:
    void Apply() override;
    void Discard() override;
    // "target"; "mesh": as an object's "model".
    static void Describe(Engine::Description<SkinSkinnedMesh>& d);

private:
    Engine::Ref<Engine::ModelView> target;
    Engine::ModelNode mesh;
    std::optional<Engine::ModelNode> oldMesh;
};

} // namespace Game::View
