// Makes the parts of quests from the words of a table. Each kind of entity, goal and reward is registered under a name:
//
//     QuestInfoFactory::Register("Login", &LoginEntityInfo::Create);
//     QuestInfoFactory::CreateEntity("Login", "", "true");
#pragma once

#include "Core/Rewards/IRewardInfo.h"
#include "engine/runtime/Class.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/OrderedMap.h"

#include <functional>
#include <map>

namespace Game::Data {

// What a quest counts.
class IEntityInfo {
public:
    virtual ~IEntityInfo() = default;
    // Whether it counts from what there was when the quest began.
    virtual bool IsRelative() const = 0;
    // Parts of the quest's translation key, the most specific first.
    virtual std::vector<std::string> EnumerateLocalizationSuffixes() const = 0;

    static void Describe(Engine::Description<IEntityInfo>&) {}
};

// How much of it a quest asks for.
class IQuestGoalInfo {
public:
    virtual ~IQuestGoalInfo() = default;
    virtual double Value() const = 0;
    // An amount as players read it.
    virtual std::string Format(double value) const = 0;
    virtual std::vector<std::string> EnumerateLocalizationSuffixes() const = 0;

    static void Describe(Engine::Description<IQuestGoalInfo>&) {}
};

// Creators by the names of what they make, whatever their letter case.
template <class TInput, class TOutput>
class Factory {
public:
    // Gives none when the input is nothing for its kind.
    using Creator = std::function<std::shared_ptr<TOutput>(const TInput&)>;

    // The first registration of a name holds.
    void Register(std::string_view keyName, Creator creator) {
        creators.emplace(Engine::ToLower(keyName), std::move(creator));
    }
    // None when nobody has that name, too.
    std::shared_ptr<TOutput> TryCreate(std::string_view name, const TInput& input) const {
        const auto found = creators.find(Engine::ToLower(name));
        return found == creators.end() ? nullptr : found->second(input);
    }

private:
    std::map<std::string, Creator> creators;
};

// Arguments by name; those without one are called "0", "1" ...
using QuestArgs = Engine::OrderedMap<std::string, std::string>;

namespace QuestInfoFactory {

using EntityFactory = Factory<QuestArgs, IEntityInfo>;
using GoalFactory = Factory<QuestArgs, IQuestGoalInfo>;
using RewardFactory = Factory<QuestArgs, Core::IRewardInfo>;

// "A;x=1;B" is 0 = A, x = 1, 1 = B.
QuestArgs ParseArgs(std::string_view description);
// The values without a name, in order.
std::vector<std::string> Positional(const QuestArgs& args);

void RegisterEntity(std::string_view keyName, EntityFactory::Creator creator);
void RegisterGoal(GoalFactory::Creator creator);
void RegisterReward(std::string_view keyName, RewardFactory::Creator creator);

// None when there is no such kind, or when it can't be made of these words.
std::shared_ptr<IEntityInfo> TryCreateEntity(std::string_view isRelative, std::string_view type,
                                             std::string_view description);
std::shared_ptr<IQuestGoalInfo> TryCreateGoal(std::string_view description, std::string_view value);
std::shared_ptr<Core::IRewardInfo> TryCreateReward(std::string_view type, std::string_view description);

} // namespace QuestInfoFactory
} // namespace Game::Data
