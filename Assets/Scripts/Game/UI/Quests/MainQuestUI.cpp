#include "Game/UI/Quests/MainQuestUI.h"

#include "Core/Audio/AudioController.h"
#include "Core/SceneTools/EaseSpline.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/UI/Quests/IEntityIndicator.h"
#include "Game/UI/Quests/QuestTexts.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Text.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/LocalizeText.h"

#include <cmath>
#include <numbers>

namespace Game::UI {

using namespace Engine;
using Core::RectGeometry;

constexpr double GoldenInv = Korvane::Helpers::Const::GoldenInv;
constexpr float Swelling = std::numbers::sqrt2_v<float> - 1;
constexpr double SecondsToSwell = 0.25;
// Parts of the whole animation: the icon turns while the bar is wiped away, then the colours spread over the card.
constexpr double WipePart = 0.4, CirclesPart = 0.35;

namespace {

// A colour that grows over the parent, until the change is over.
Rectangle& Paint(Tween& change, SceneObject& parent, int siblingIndex, const std::string& box, const Color& color) {
    SceneObject& painted = parent.AddChild("Paint");
    painted.SetSiblingIndex(siblingIndex);
    auto& shape = painted.Add<Shape>();
    shape.takesTouches = false;
    shape.SetBox(box);
    shape.SetColor(color);
    RectGeometry{.anchorMax = {0, 0}}.Apply(shape.Area());
    change.OnEnd(&painted, &SceneObject::Destroy);
    return shape.Area();
}

} // namespace

void MainQuestUI::OnCreate() {
    area = Object().Get<Rectangle>();
    baseButton->OnPressed.AddListener(this, &MainQuestUI::PreInteract);
    baseButton->OnClick.AddListener(this, &MainQuestUI::Interact);
}

void MainQuestUI::OnStart() {
    icon->SetText(GlyphOf(quest->Info().RewardInfo()->GetTitle()));
    quest->Progress().Watch(this, &MainQuestUI::UpdateProgress);
    Korvane::Localization::Localizator::OnLanguageChanged().AddListener(this, &MainQuestUI::OnLanguageChanged);
    const auto* const goal = dynamic_cast<const Data::ParamGoalInfo*>(quest->Info().GoalInfo().get());
    preInteractable = !goal || !std::ranges::count(ignorePreInteractableParamIds, goal->ParamId());
    DesignComplete(isDesignedComplete, false);
}

void MainQuestUI::UpdateProgress(float value) {
    progress->SetAmount(value);
    progressLabel->SetText(ProgressOf(*quest));
    if (!isDesignedComplete)
        ShowTitle(*title, *quest);
}

void MainQuestUI::OnLanguageChanged() {
    DesignComplete(isDesignedComplete, false);
}

bool MainQuestUI::IsInteractable() const {
    return baseButton->IsInteractable();
}
void MainQuestUI::SetInteractable(bool isInteractable) {
    baseButton->SetInteractable(isInteractable);
}
float MainQuestUI::GetAlpha() const {
    return baseGroup->alpha;
}
void MainQuestUI::SetAlpha(float alpha) {
    baseGroup->alpha = alpha;
}

void MainQuestUI::UpdateIndent(double seconds, int indent) {
    indenting.Kill();
    baseGroup->blocksTouches = indent >= 0;
    indenting = Tween::Sequence(this);
    indenting
        .Append(Tween::To(area, &Rectangle::anchoredPosition, stackIndent * float(std::abs(indent)), seconds)
                    .SetEase(Ease::InOutExpo))
        .Join(Tween::To(baseGroup.Get(), &CanvasGroup::alpha, indent < 0 ? 0.f : 1.f, seconds / GoldenInv));
}

void MainQuestUI::Leave(Vector2 anchor, double seconds) {
    Tween::KillAll(this);
    baseGroup->blocksTouches = baseGroup->isInteractable = false;
    Tween::Sequence(this)
        .Append(Tween::To(this, &MainQuestUI::GetAnchor, &MainQuestUI::SetAnchor, anchor, seconds))
        .Join(Tween::To(baseGroup.Get(), &CanvasGroup::alpha, 0, seconds * GoldenInv))
        .OnComplete(this, [this] { Object().Destroy(); });
}

// Swells about its middle, wherever its anchor is.
void MainQuestUI::PreInteract() {
    if (audio)
        audio->PlaySound(pressSound);
    if (!preInteractable)
        return;
    press.Complete();
    const Vector2 shift = area->Size() * (area->pivot - Vector2{0.5f, 0.5f}) * Swelling;
    const auto getPlace = [](Rectangle* each) { return each->anchoredPosition; };
    const auto setPlace = [](Rectangle* each, Vector2 place) { each->anchoredPosition = place; };
    press = Tween::Sequence(this);
    press
        .Append(Tween::Punch(&Object(), &SceneObject::LocalScale, &SceneObject::SetLocalScale, {Swelling, Swelling, 0},
                             SecondsToSwell, 1))
        .Join(Tween::Punch(area, getPlace, setPlace, shift, SecondsToSwell, 1));
}

// Whichever finished quest is tapped, the oldest one is collected.
void MainQuestUI::Interact() {
    if (quest->IsComplete())
        return quests->ArchiveFirst(Data::QuestType::Main);
    if (const auto indicator = IndicatorOf(*quest, container))
        indicator->Show();
}

void MainQuestUI::DesignComplete(float share) {
    share = std::clamp(share, 0.f, 1.f);
    const float t = share * share * (3 - 2 * share);
    const StateDesign &from = designInProgress, &to = designComplete;
    const bool isNearlyComplete = t >= 0.5f;

    auto& titleText = *title->Object().Get<Text>();
    if (isNearlyComplete)
        title->SetID(completeTitleId);
    else
        ShowTitle(*title, *quest);
    titleText.SetStyle((isNearlyComplete ? to : from).titleStyle);
    titleText.SetFontSize(Mix(from.titleSize, to.titleSize, t));
    titleText.SetColor(Mix(from.titleColor, to.titleColor, t));
    RectGeometry::LerpUnclamped(from.titlePlace, to.titlePlace, t).Apply(titleText.Area());
    RectGeometry::LerpUnclamped(from.iconPlace, to.iconPlace, t).Apply(icon->Area());

    float width = from.baseWidth;
    if (width < 0) {
        const float edges = from.titlePlace.offsetMin.x - from.titlePlace.offsetMax.x;
        width = std::min(-width, titleText.PreferredSize().x + edges + 1);
    }
    baseUI->Area().SetSize({Mix(width, to.baseWidth, t), Mix(from.baseHeight, to.baseHeight, t)});
    completeMark->SetActive(t > float(GoldenInv));
    completeBaseFill->alpha = t;
}

double MainQuestUI::DesignComplete(bool isComplete, bool isAnimated) {
    isDesignedComplete = isComplete;
    const float end = isComplete ? 1 : 0;
    auto& bar = *progress->Object().Parent();
    auto& fill = *progress->Object().Get<Shape>();
    const Color fillColor = (isComplete ? designComplete : designInProgress).progressFillColor;
    if (!isAnimated) {
        fill.SetColor(fillColor);
        bar.SetActive(!isComplete);
        DesignComplete(end);
        return 0;
    }
    Tween change = Tween::Sequence(this);
    if (isComplete)
        AppendCompletion(change);
    else
        change.AppendCall(this, [&bar] { bar.SetActive(true); })
            .Append(Tween::To(&fill, &Shape::GetColor, &Shape::SetColor, fillColor, 0.1));
    const double rest = stateAnimationDuration * (1 - WipePart - CirclesPart);
    change.Append(
        Tween::Run(this, rest, [this, end](float t) { DesignComplete(Mix(1 - end, end, t)); }).SetEase(Ease::Linear));
    return change.Length();
}

void MainQuestUI::AppendCompletion(Tween& change) {
    const double wiping = stateAnimationDuration * WipePart, spreading = stateAnimationDuration * CirclesPart;
    SceneObject& sign = icon->Object();
    change
        .Append(Tween::Run(&sign, wiping,
                           [&sign](float t) {
                               sign.SetLocalRotation(Quaternion::About({0, 0, 1}, -360 * t));
                           }))
        .Join(
            Tween::By(&sign, &SceneObject::LocalScale, &SceneObject::SetLocalScale, {1, 1, 1}, wiping * (1 - GoldenInv))
                .SetEase(Core::EaseSpline(0, 1, -0.5f, 0)));
    InsertWipes(change, wiping);
    change.InsertCall(wiping, this, [this] {
        progress->Object().Parent()->SetActive(false);
        if (audio)
            audio->PlaySound(completeSound);
    });
    InsertCircles(change, wiping, spreading);
}

// One colour after the other runs through the bar, the last one that of the card.
void MainQuestUI::InsertWipes(Tween& change, double seconds) {
    SceneObject& bar = *progress->Object().Parent();
    int place = progress->Object().SiblingIndex();
    std::vector<ColorGradient::Key> keys = completionGradient.keys;
    keys.push_back({1, baseUI->GetColor()});
    float before = 0;
    for (const auto& [time, color] : keys) {
        Rectangle& wipe = Paint(change, bar, ++place, completionWipeShape, color);
        wipe.anchorMax.y = 1;
        change.Insert(seconds * before * GoldenInv,
                      Tween::Run(&wipe, seconds * (time - before), [&wipe](float t) { wipe.anchorMax.x = t; }));
        before = time;
    }
}

// One colour after the other spreads from the icon over the card, below what stands on it.
void MainQuestUI::InsertCircles(Tween& change, double at, double seconds) {
    Rectangle& card = baseUI->Area();
    const Vector2 size = card.Size(), center = icon->Area().ToParent() * (icon->Area().Size() / 2);
    const float reach = size.Length() / 2 + (size / 2 - center).Length();
    int place = 0;
    for (const auto& [time, color] : completionGradient.keys) {
        Rectangle& circle = Paint(change, baseUI->Object(), place++, completionFillShape, color);
        change.Insert(at, Tween::Run(&circle, seconds * time, [&circle, size, center, reach](float t) {
                              const Vector2 radius{reach * t, reach * t};
                              const Vector2 from = center - radius, to = center + radius;
                              RectGeometry{.offsetMin = {std::max(from.x, 0.f), std::max(from.y, 0.f)},
                                           .offsetMax = {std::min(to.x - size.x, 0.f), std::min(to.y - size.y, 0.f)}}
                                  .Apply(circle);
                          }).SetEase(Ease::InQuad));
    }
}

void MainQuestUI::StateDesign::Describe(Description<StateDesign>& d) {
    d.Authored<&StateDesign::baseWidth, &StateDesign::baseHeight, &StateDesign::progressFillColor,
               &StateDesign::titleColor, &StateDesign::titleSize, &StateDesign::titleStyle, &StateDesign::titlePlace,
               &StateDesign::iconPlace>();
}
void MainQuestUI::Describe(Description<MainQuestUI>& d) {
    d.Bases<Component>();
    d.Authored<&MainQuestUI::baseGroup, &MainQuestUI::baseUI, &MainQuestUI::baseButton, &MainQuestUI::completeBaseFill,
               &MainQuestUI::ignorePreInteractableParamIds, &MainQuestUI::title, &MainQuestUI::completeTitleId,
               &MainQuestUI::progress, &MainQuestUI::progressLabel, &MainQuestUI::icon,
               &MainQuestUI::completionWipeShape, &MainQuestUI::completionFillShape, &MainQuestUI::completionGradient,
               &MainQuestUI::completeMark, &MainQuestUI::stateAnimationDuration, &MainQuestUI::designInProgress,
               &MainQuestUI::designComplete, &MainQuestUI::stackIndent, &MainQuestUI::pressSound,
               &MainQuestUI::completeSound>();
    d.Injected(&MainQuestUI::container, &MainQuestUI::quests);
    d.Injected(&MainQuestUI::audio, false);
}

} // namespace Game::UI
