/*
 * Splits the words of a table cell into arguments and hands them to the creator registered for
 * their kind. Registration has to come before creation, since a name that nobody has registered
 * gives null. The three factories live in one program part, so registering and creating meet in
 * the same maps.
 */
#include "Game/Data/Quests/QuestInfoFactory.h"

#include "engine/runtime/Program.h"

namespace Game::Data {
namespace {

struct Factories {
    QuestInfoFactory::EntityFactory entity;
    QuestInfoFactory::GoalFactory goal;
    QuestInfoFactory::RewardFactory reward;
};

Factories& All() {
    return Engine::Program::Part<Factories>();
}

} // namespace

QuestArgs QuestInfoFactory::ParseArgs(std::string_view description) {
    QuestArgs args;
    int position = 0;
    // Only parts without '=' move the position on. In "A;x=1;B" it is 0 at A and 1 at both x and
    // B, so B becomes "1". A text that ends in ';' gives one more, empty argument.
    for (size_t end = 0; end != std::string_view::npos; description.remove_prefix(end + 1)) {
        end = description.find(';');
        const std::string_view part = description.substr(0, end);
        // The first '=' divides, so "a=b=c" is a = "b=c".
        const size_t equals = part.find('=');
        if (equals == std::string_view::npos)
            args.Set(std::to_string(position++), std::string(part));
        else
            args.Set(std::string(part.substr(0, equals)), std::string(part.substr(equals + 1)));
        if (end == std::string_view::npos)
            break;
    }
    return args;
}

std::vector<std::string> QuestInfoFactory::Positional(const QuestArgs& args) {
    std::vector<std::string> values;
    // The count takes in named arguments too, so it is an upper bound: "A;x=1;B" asks for 0, 1 and
    // 2 and finds the first two.
    for (size_t i = 0; i < args.Count(); i++)
        if (const std::string* const value = args.Find(std::to_string(i)))
            values.push_back(*value);
    return values;
}

void QuestInfoFactory::RegisterEntity(std::string_view keyName, EntityFactory::Creator creator) {
    All().entity.Register(keyName, std::move(creator));
}
void QuestInfoFactory::RegisterGoal(GoalFactory::Creator creator) {
    // Goals share a single creator, under the same blank name that TryCreateGoal looks up. A
    // second registration changes nothing.
    All().goal.Register("", std::move(creator));
}
void QuestInfoFactory::RegisterReward(std::string_view keyName, RewardFactory::Creator creator) {
    All().reward.Register(keyName, std::move(creator));
}

std::shared_ptr<IEntityInfo> QuestInfoFactory::TryCreateEntity(std::string_view isRelative, std::string_view type,
                                                               std::string_view description) {
    QuestArgs args = ParseArgs(description);
    // EntityInfo reads the flag under this name, and having a name keeps it out of Positional.
    args.Set("isRelative", std::string(isRelative));
    return All().entity.TryCreate(type, args);
}

std::shared_ptr<IQuestGoalInfo> QuestInfoFactory::TryCreateGoal(std::string_view description, std::string_view value) {
    QuestArgs args = ParseArgs(description);
    // ParamGoalInfo::Create looks for the target under this name and gives null without it.
    args.Set("value", std::string(value));
    return All().goal.TryCreate("", args);
}

std::shared_ptr<Core::IRewardInfo> QuestInfoFactory::TryCreateReward(std::string_view type,
                                                                     std::string_view description) {
    return All().reward.TryCreate(type, ParseArgs(description));
}

} // namespace Game::Data
