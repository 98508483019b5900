// How quests present themselves in texts.
#pragma once

#include <string>

namespace Game::Controller {
class QuestController;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

void ShowTitle(Korvane::Localization::LocalizeText& label, const Controller::QuestController& quest);
// "1/3". What goes beyond the goal doesn't count.
std::string ProgressOf(const Controller::QuestController& quest);
// The parts of a reward beside each other.
std::string OnOneLine(const std::string& reward);
// What stands before the first number: the sign of the reward.
std::string GlyphOf(const std::string& reward);

} // namespace Game::UI
