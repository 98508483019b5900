#include "Game/UI/Quests/QuestTexts.h"

#include "Game/Controller/Quests/QuestController.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

// Main quests that count from their own beginning say so when others count all there ever were.
static std::string TitleOf(const Data::QuestInfo& quest) {
    const std::string& usual = quest.LocalizationId();
    const std::string more = usual + "_more";
    const bool countsAnew = quest.Type() == Data::QuestType::Main && quest.EntityInfo()->IsRelative();
    return countsAnew && Korvane::Localization::Localizator::IsLocalizable(more) ? more : usual;
}

void ShowTitle(Korvane::Localization::LocalizeText& label, const Controller::QuestController& quest) {
    const std::vector<std::string> arguments = quest.Entity().LocalizationArguments();
    label.SetArguments({arguments.begin(), arguments.end()});
    label.SetID(TitleOf(quest.Info()));
}

std::string ProgressOf(const Controller::QuestController& quest) {
    const Data::IQuestGoalInfo& goal = *quest.Info().GoalInfo();
    return goal.Format(std::min(quest.Value(), goal.Value())) + "/" + goal.Format(goal.Value());
}

std::string OnOneLine(const std::string& reward) {
    std::string line;
    for (const char c : reward)
        line += c == '\n' ? std::string("   ") : std::string(1, c);
    return line;
}

std::string GlyphOf(const std::string& reward) {
    bool isInTag = false;
    for (size_t i = 0; i < reward.size(); ++i) {
        if (reward[i] == '<' || reward[i] == '>')
            isInTag = reward[i] == '<';
        else if (!isInTag && reward[i] >= '0' && reward[i] <= '9')
            return reward.substr(0, i);
    }
    return reward.substr(0, reward.rfind('>') + 1);
}

} // namespace Game::UI
