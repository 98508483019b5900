#include "Game/UI/Shop/ShopModal.h"

#include "Core/Analytics/AnalyticalComponents.h"
#include "Core/Messenger/StrictMessenger.h"
#include "Core/Modals/ModalsController.h"
#include "Core/Rewards/ComplexReward.h"
#include "Game/UI/Shop/PurchaseModal.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Selectable.h"

#include <algorithm>

namespace Game::UI {

using Data::StoreCategory;

// A new one scrolls there by itself.
void ShopModal::Open(Core::ModalsController& modals, StoreCategory category, const std::string& sourceName) {
    Core::ModalArguments arguments(category);
    if (!sourceName.empty())
        arguments.Add(Core::PurchaseSource::Override{sourceName});
    auto* const shop = static_cast<ShopModal*>(modals.Show(Engine::Class::Of<ShopModal>(), arguments));
    if (shop && shop->isLaidOut)
        shop->ScrollTo(category);
}

void ShopModal::OnStart() {
    for (const Category& category : categories)
        if (category.button)
            category.button->OnClick.AddListener(this, [this, &category] { ScrollTo(category); });
    scrollRect->OnScrolled.AddListener(this, &ShopModal::FindCategoryInView);
    rewardsConsumer->Listen({this, &ShopModal::ReceiveReward});
    ScrollWhenLaidOut().Forget();
}

Engine::Task<> ShopModal::ScrollWhenLaidOut() {
    co_await Engine::NextFrame(Engine::Phase::Update, 2);
    isLaidOut = true;
    FindCategoryInView();
    if (categoryToScroll)
        ScrollTo(*categoryToScroll);
}

const ShopModal::Category* ShopModal::Find(StoreCategory category) const {
    const auto found = std::ranges::find(categories, category, &Category::id);
    return found == categories.end() || !found->content->IsActive() ? nullptr : &*found;
}

Engine::Rectangle* ShopModal::GetRectForCategory(StoreCategory category) const {
    const Category* const found = Find(category);
    return found ? found->content.Get() : nullptr;
}

void ShopModal::ScrollTo(StoreCategory category) {
    if (const Category* const found = Find(category))
        ScrollTo(*found);
}

// The last sections never get to the top of the view, so the one that was asked for counts as seen.
void ShopModal::ScrollTo(const Category& category) {
    const Engine::Rect content = scrollRect->Content()->ScreenBounds();
    const float room = content.height - scrollRect->Area().ScreenBounds().height;
    const float way = category.content->ScreenBounds().y - content.y;
    const float position = room > 0 ? 1 - std::clamp(way / room, 0.0f, 1.0f) : 1;
    SetCategoryInView(category);
    scrolling.Kill();
    scrolling = Engine::Tween::To(scrollRect.Get(), &Engine::ScrollView::GetPosition, &Engine::ScrollView::SetPosition,
                                  {0, position}, double(scrollDuration));
}

void ShopModal::FindCategoryInView() {
    if (scrolling.IsRunning())
        return;
    const Engine::Rect view = scrollRect->Area().ScreenBounds();
    const float line = view.y + view.height / 3;
    const Category* inView = nullptr; // the gap below a section belongs to it
    for (const Category& category : categories)
        if (category.button && category.content->IsActive() && category.content->ScreenBounds().y <= line)
            inView = &category;
    if (inView)
        SetCategoryInView(*inView);
}

void ShopModal::SetCategoryInView(const Category& category) {
    for (const Category& each : categories)
        if (each.button)
            each.button->SetInteractable(each.content.Get() != category.content.Get());
    UpdateSeparators(category.id);
}

void ShopModal::UpdateSeparators(StoreCategory category) {
    if (category == StoreCategory::Offline || category == StoreCategory::Financial || category == previousCategory)
        return;
    for (const SeparatorCategory& each : separatorCategories) {
        for (const auto& separator : each.separators)
            separator->SetActive(each.id != category);
        if (each.id == category)
            previousCategory = category;
    }
}

// Takes nothing: the reward still has to be delivered.
bool ShopModal::ReceiveReward(const Core::RewardMessage& message) {
    if (!dynamic_cast<const Core::ComplexRewardInfo*>(message.info.get()))
        modals->Show<PurchaseModal>(message.info);
    return false;
}

void ShopModal::Category::Describe(Engine::Description<Category>& d) {
    d.Authored<&Category::id, &Category::button, &Category::content>();
}

void ShopModal::SeparatorCategory::Describe(Engine::Description<SeparatorCategory>& d) {
    d.Authored<&SeparatorCategory::id, &SeparatorCategory::separators>();
}

void ShopModal::Describe(Engine::Description<ShopModal>& d) {
    d.Bases<Component>();
    d.Authored<&ShopModal::scrollRect, &ShopModal::scrollDuration, &ShopModal::categories,
               &ShopModal::separatorCategories>();
    d.Injected(&ShopModal::categoryToScroll, false);
    d.Injected(&ShopModal::rewardsConsumer, &ShopModal::modals);
}

} // namespace Game::UI
