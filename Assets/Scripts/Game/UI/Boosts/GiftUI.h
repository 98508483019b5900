// The way of a gift over the screen: GiftOverlay makes its bubble over a place in the scene, where GiftViewElement
// shows it while a gift waits. A tap on it (GiftUIOpener) asks for the gift, and GiftUI opens the window.
#pragma once

#include "engine/canvas/Pointers.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class GiftController;
struct Gift;
} // namespace Game::Controller
namespace Game::View {
class CameraMoveArea;
}

namespace Game::UI {

class GiftModal;

// A finger that slips off the bubble moves the camera, as it does everywhere over the scene.
class GiftOverlay final : public Engine::Component, public Engine::PointerListener {
public:
    GiftOverlay() : PointerListener(Engine::PointerKind::Drag | Engine::PointerKind::Scroll) {}

    void OnDragBegin(const Engine::Touch& touch) override;
    void OnDrag(const Engine::Touch& touch) override;
    void OnDragEnd(const Engine::Touch& touch) override;
    void OnScroll(const Engine::Touch& touch) override;

    // "giftAnchorTag": of the object in the scene that the bubble stands over; without one there is no bubble.
    static void Describe(Engine::Description<GiftOverlay>& d);

protected:
    void OnStart() override;

private:
    std::string giftAnchorTag;
    Engine::Template giftUIPrefab;
    View::CameraMoveArea* moveArea = nullptr; // injected
};

class GiftViewElement final : public Engine::Component {
public:
    static void Describe(Engine::Description<GiftViewElement>& d);

protected:
    void OnStart() override;

private:
    void Show(const Controller::Gift& gift);

    Controller::GiftController* giftController = nullptr;
};

class GiftUIOpener final : public Engine::Component {
public:
    static void Describe(Engine::Description<GiftUIOpener>& d);

protected:
    void OnStart() override;

private:
    Controller::GiftController* giftController = nullptr;
};

class GiftUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<GiftUI>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    Controller::GiftController* giftController = nullptr;
    Core::ModalsController* modals = nullptr;
    Engine::Ref<GiftModal> modal;
};

} // namespace Game::UI
