// The wardrobe: all skins in a section for each group of units that can wear them.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class Rectangle;
class Shape;
} // namespace Engine
namespace Game::Controller {
class SkinsController;
}
namespace Game::Data {
class SkinInfo;
class UnitsGroup;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SkinUI;

class SkinsModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<SkinsModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Template groupUI, skinCardUI;
    Engine::Ref<Engine::SceneObject> content;
    Controller::SkinsController* skins = nullptr;
    Core::ModalsController* modals = nullptr;
};

class SkinsGroupUI final : public Engine::Component {
public:
    void Init(const Data::UnitsGroup& group);
    Engine::SceneObject& Content() const { return *content; }

    // "content": a grid.
    static void Describe(Engine::Description<SkinsGroupUI>& d);

private:
    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::SceneObject> content;
};

class SkinCardUI final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(const std::shared_ptr<Data::SkinInfo>& skin) { skinInfo = skin; }
    Engine::Event<std::shared_ptr<Data::SkinInfo>> OnClicked;
    void Select() { OnClicked(skinInfo); }

    // "skin"; "card": a box of the style in each state; "selected": to be seen while it is worn.
    static void Describe(Engine::Description<SkinCardUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateUI();

    Engine::Ref<SkinUI> skin;
    Engine::Ref<Engine::Shape> card;
    std::string usualCard, selectedCard, lockedCard;
    Engine::Ref<Engine::SceneObject> selected;
    Controller::SkinsController* skins = nullptr;
    std::shared_ptr<Data::SkinInfo> skinInfo;
};

} // namespace Game::UI
