// The way of a gift over the screen: GiftOverlay makes its bubble over a place in the scene, where GiftViewElement
// shows it while a gift waits. A tap on it (GiftUIOpener) asks for the gift, and GiftUI opens the window.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class GiftController;
struct Gift;
} // namespace Game::Controller

namespace Game::UI {

class GiftModal;

class GiftOverlay final : public Engine::Component {
public:
    // "giftAnchorTag": of the object in the scene that the bubble stands over; without one there is no bubble.
    static void Describe(Engine::Description<GiftOverlay>& d);

protected:
    void OnStart() override;

private:
    std::string giftAnchorTag;
    Engine::Template giftUIPrefab;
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
