#include "Game/UI/Quests/MainQuestUI.h"

#include "Core/Audio/AudioController.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Quests/IEntityIndicator.h"
#include "Game/UI/Quests/QuestTexts.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Engine::CanvasGroup;
using Engine::Tween;

constexpr double SecondsToWipe = 0.25;

void MainQuestUI::OnCreate() {
    area = Object().Get<Engine::Rectangle>();
    homeX = area->anchoredPosition.x;
    homeY = area->anchoredPosition.y;
}

void MainQuestUI::OnStart() {
    const std::string glyph = GlyphOf(quest->Info().RewardInfo()->GetTitle());
    icon->SetText(glyph);
    completeIcon->SetText(glyph);
    for (const auto& button : {running, complete})
        button->OnClick.AddListener(this, &MainQuestUI::Interact);
    quest->Progress().Watch(this, &MainQuestUI::UpdateProgress);
    ShowComplete(quest->IsComplete());
    quest->IsComplete().OnChanged.AddListener(this, &MainQuestUI::Complete);
}

void MainQuestUI::UpdateProgress(float value) {
    progress->SetAmount(value);
    progressLabel->SetText(ProgressOf(*quest));
    ShowTitle(*title, *quest);
}

void MainQuestUI::Complete() {
    if (audio)
        audio->PlaySound(completeSound);
    auto& shape = *wipe->Object().Get<Engine::Graphic>();
    shape.SetAlpha(1);
    Tween::Sequence(this)
        .Append(Tween::Run(wipe.Get(), SecondsToWipe, [this](float part) { wipe->SetAmount(part); }))
        .AppendCall(this, [this] { ShowComplete(true); })
        .Append(Tween::To(&shape, &Engine::Graphic::GetAlpha, &Engine::Graphic::SetAlpha, 0, SecondsToWipe));
}

void MainQuestUI::ShowComplete(bool isComplete) {
    for (const auto& [look, isShown] : {std::pair(&running, !isComplete), {&complete, isComplete}}) {
        auto& group = *(*look)->Object().Get<CanvasGroup>();
        group.blocksTouches = group.isInteractable = isShown;
        group.alpha = isShown ? 1 : 0;
    }
}

void MainQuestUI::Place(float down, bool isSeen, double seconds) {
    Tween::To(area, &Engine::Rectangle::anchoredPosition, {homeX, homeY + down}, seconds)
        .SetEase(Engine::Ease::OutExpo);
    auto& group = *Object().Get<CanvasGroup>();
    group.blocksTouches = isSeen;
    Tween::To(&group, &CanvasGroup::alpha, isSeen ? 1.f : 0.f, seconds);
}

void MainQuestUI::Leave(double seconds) {
    auto& group = *Object().Get<CanvasGroup>();
    group.blocksTouches = group.isInteractable = false;
    Tween::KillAll(area);
    Tween::KillAll(&group);
    Tween::To(&group, &CanvasGroup::alpha, 0, seconds);
    Tween::To(area, &Engine::Rectangle::anchoredPosition, {homeX - area->Size().x, area->anchoredPosition.y}, seconds)
        .OnComplete(this, [this] { Object().Destroy(); });
}

// Whichever finished quest is tapped, the oldest one is collected.
void MainQuestUI::Interact() {
    if (quest->IsComplete())
        return quests->ArchiveFirst(Data::QuestType::Main);
    Engine::Scope child(container);
    child.Instance(quest->Info().EntityInfo());
    child.Instance(quest->Info().GoalInfo());
    if (const auto indicator = IndicatorFactory::Resolve(child))
        indicator->Show();
}

void MainQuestUI::Describe(Engine::Description<MainQuestUI>& d) {
    d.Bases<Component>();
    d.Authored<&MainQuestUI::running, &MainQuestUI::complete, &MainQuestUI::title, &MainQuestUI::progress,
               &MainQuestUI::wipe, &MainQuestUI::completeSound, &MainQuestUI::progressLabel, &MainQuestUI::icon,
               &MainQuestUI::completeIcon>();
    d.Injected(&MainQuestUI::container);
    d.Injected(&MainQuestUI::quests);
    d.Injected(&MainQuestUI::audio, false);
}

} // namespace Game::UI
