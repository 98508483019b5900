// Shows what a stove or a washer has made: its picture pops up over it, shines for a moment and shrinks away.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class WorldAnchor;
}
namespace Engine {
class Icon;
}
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
    // "icon" and "worldAnchor" may be left out.
    static void Describe(Engine::Description<ItemProducerOverlay>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Core::WorldAnchor> worldAnchor;
    // Injected.
    View::ModuleView* moduleView = nullptr;
    const Data::ItemInfo* info = nullptr;
};

} // namespace Game::UI
