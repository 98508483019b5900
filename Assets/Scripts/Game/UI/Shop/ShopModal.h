// The shop: one long list of sections, with a button for each. A tap scrolls to its section, and the button of the
// section in view can't be pressed. Whatever reward is bought meanwhile gets a window of its own.
#pragma once

#include "Game/Data/StoreCategory.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Core {
class ModalsController;
struct RewardMessage;
template <class TMessage>
class IMessageConsumer;
} // namespace Core
namespace Engine {
class Button;
class Rectangle;
class ScrollView;
} // namespace Engine

namespace Game::UI {

class ShopModal final : public Engine::Component {
public:
    // Also when it is open already. With a name the analytics tell from where the player came.
    static void Open(Core::ModalsController& modals, Data::StoreCategory category, const std::string& sourceName = "");

    // Nothing for a section that there isn't.
    void ScrollTo(Data::StoreCategory category);
    Engine::Rectangle* GetRectForCategory(Data::StoreCategory category) const;

    static void Describe(Engine::Description<ShopModal>& d);

protected:
    void OnStart() override;

private:
    struct Category {
        Data::StoreCategory id{};
        Engine::Ref<Engine::Button> button; // may be left out
        Engine::Ref<Engine::Rectangle> content;
        static void Describe(Engine::Description<Category>& d);
    };
    // Objects that are hidden as long as that section is in view.
    struct SeparatorCategory {
        Data::StoreCategory id{};
        std::vector<Engine::Ref<Engine::SceneObject>> separators;
        static void Describe(Engine::Description<SeparatorCategory>& d);
    };

    // None for a section that isn't shown.
    const Category* Find(Data::StoreCategory category) const;
    Engine::Task<> ScrollWhenLaidOut();
    void ScrollTo(const Category& category);
    void FindCategoryInView();
    void SetCategoryInView(const Category& category);
    void UpdateSeparators(Data::StoreCategory category);
    bool ReceiveReward(const Core::RewardMessage& message);

    Engine::Ref<Engine::ScrollView> scrollRect;
    float scrollDuration = 0.4f; // seconds
    std::vector<Category> categories;
    std::vector<SeparatorCategory> separatorCategories;
    const Data::StoreCategory* categoryToScroll = nullptr; // the window's argument
    Core::IMessageConsumer<Core::RewardMessage>* rewardsConsumer = nullptr;
    Core::ModalsController* modals = nullptr;

    bool isLaidOut = false;
    Engine::Tween scrolling;
    Data::StoreCategory previousCategory = Data::StoreCategory::Offers; // whose separators are hidden
};

} // namespace Game::UI
