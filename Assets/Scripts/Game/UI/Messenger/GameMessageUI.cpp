#include "Game/UI/Messenger/GameMessageUI.h"

#include "Game/Data/Messages/GameMessage.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/Localizator.h"

#include <algorithm>
#include <utility>

namespace Game::UI {

using namespace Engine;

void GameMessageUI::Fill(const Data::GameMessage& message) {
    if (background)
        background->SetColor(message.backgroundColor);
    if (icon)
        icon->SetName(message.icon);
    if (iconBackground)
        iconBackground->SetColor(message.backgroundIconColor);
    const auto write = [](Text* label, const std::string& text, const Color& color) {
        if (!label)
            return;
        label->SetText(text);
        label->SetColor(color);
    };
    write(titleLabel.Get(), message.TitleText(), message.titleColor);
    write(messageLabel.Get(), message.MessageText(), message.messageColor);
}

// One in a language that the player doesn't read any more goes at once.
void GameMessageUI::Show(const Data::GameMessage& message) {
    Fill(message);
    Korvane::Localization::Localizator::OnLanguageChanged().AddListener(this, &GameMessageUI::Hide);
    const double showTime = message.ShowTime().TotalSeconds();
    if (!group) {
        Tween::Sequence(this).AppendInterval(showTime).AppendCall(this, &GameMessageUI::Hide);
        return;
    }
    constexpr double GapSeconds = 0.125, FadeSeconds = Korvane::Helpers::Const::GoldenInvSq;
    Rectangle& area = Object().GetOrAdd<Rectangle>();
    const float usual = std::exchange(area.preferred.y, -1.0f); // a long text needs more
    Interface::Current().LayOut();                              // leaves out what a film hides
    const float height = std::max(usual, area.WantedSize().y);
    const auto open = [&](float end) {
        return Tween::To(&area, &Rectangle::preferred, {area.preferred.x, end}, GapSeconds);
    };
    const auto fade = [&](float alpha) {
        return Tween::To(group.Get(), &CanvasGroup::alpha, alpha, FadeSeconds).SetEase(Ease::InOutSine);
    };
    area.preferred.y = 0;
    group->alpha = 0;
    Tween::Sequence(this)
        .Append(open(height))
        .Append(fade(1))
        .AppendInterval(showTime)
        .Append(fade(0))
        .Append(open(0).SetEase(Ease::InOutSine))
        .AppendCall(this, &GameMessageUI::Hide);
}

void GameMessageUI::Describe(Description<GameMessageUI>& d) {
    d.Bases<Component>();
    d.Authored<&GameMessageUI::group, &GameMessageUI::background, &GameMessageUI::iconBackground, &GameMessageUI::icon,
               &GameMessageUI::titleLabel, &GameMessageUI::messageLabel>();
}

} // namespace Game::UI
