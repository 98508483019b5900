// Shows what a stove or a washer has made: its picture pops up over it, shines for a moment and shrinks away.
#pragma once

#include "Game/UI/Controls/ZoomedAnchor.h"
#include "engine/scene/Template.h"

namespace Engine {
class Camera;
class Icon;
} // namespace Engine
namespace Game::Data {
class ItemId;
class ItemInfo;
class ItemsInfo;
} // namespace Game::Data
namespace Game::View {
class ItemProducer;
class LocationView;
class ModuleView;
} // namespace Game::View

namespace Game::UI {

class ItemProducerOverlays final : public Engine::Component {
public:
    // "overlayPrefab": has an ItemProducerOverlay.
    static void Describe(Engine::Description<ItemProducerOverlays>& d);

protected:
    void OnStart() override;

private:
    void Show(View::ItemProducer& producer, const Data::ItemId* item);

    Engine::Template overlayPrefab;
    // Injected.
    Engine::Scope* container = nullptr;
    View::LocationView* locationView = nullptr;
    const Data::ItemsInfo* itemsInfo = nullptr;
};

class ItemProducerOverlay final : public Engine::Component {
public:
    // "icon" and "worldAnchor" may be left out; "scaleCameraSize": the camera's size from which on it shrinks.
    static void Describe(Engine::Description<ItemProducerOverlay>& d);

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Core::WorldAnchor> worldAnchor;
    float scaleCameraSize = 7;
    // Injected.
    View::ModuleView* moduleView = nullptr;
    const Data::ItemInfo* info = nullptr;
    Engine::Camera* camera = nullptr;

    ZoomedAnchor place;
    float popUp = 0; // from 0 to 1, or a little more on the way
};

} // namespace Game::UI
