#include "Core/NamedInfos.h"

#include "Core/ScriptableEnum.h"
#include "engine/runtime/ValueTypes.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using testing::EndsWith;

namespace TestGame {

class IntentIds;
class IntentId : public Core::Entry<IntentIds, IntentId> {};
class IntentIds : public Core::ScriptableEnum<IntentIds, IntentId> {};

struct IntentInfo : Core::Info<IntentId> {
    int weight = 0;
    static void Describe(Engine::Description<IntentInfo>& d) {
        Info::Describe(d);
        d.Authored<&IntentInfo::weight>();
    }
};

class IntentsInfo : public Engine::Asset {
public:
    std::vector<IntentInfo> intents;
    std::vector<std::shared_ptr<IntentInfo>> shared;
    Core::NamedInfos<IntentInfo> named;

    static void Describe(Engine::Description<IntentsInfo>& d) {
        d.Bases<Asset>();
        d.Authored<&IntentsInfo::intents>();
    }

protected:
    void OnEnable() override { named.Recache(*this, intents); }
};

} // namespace TestGame

using namespace TestGame;

TEST(NamedInfos, FindsItemsByTheirIdentifierAndReportsFaults) {
    const ContentFolder content;
    content.Write("Resources/Ids/IntentIds.json", R"({"all": ["Smoke", "Complain", "Rest"]})");
    content.Write("Resources/Intents.json", R"({"intents": [
        {"id": "smoke", "weight": 1}, {"weight": 2}, {"id": "Smoke", "weight": 3}, {"id": "Rest", "weight": 4}]})");
    const Engine::Program program(content.Options());
    Engine::Class::Register<IntentId, IntentIds, IntentsInfo>();

    const auto info = Engine::Assets::Load<IntentsInfo>("Intents");
    EXPECT_EQ(info->named.TryGet(IntentIds::TryGet("Smoke"))->weight, 1);
    EXPECT_EQ(info->named.TryGet(IntentIds::TryGet("Rest"))->weight, 4);
    EXPECT_EQ(info->named.TryGet(IntentIds::TryGet("Complain")), nullptr);
    EXPECT_EQ(info->named.TryGet(nullptr), nullptr);
    const auto& log = Engine::Log::Entries();
    ASSERT_EQ(log.size(), 2u);
    EXPECT_EQ(log[0].text, "TestGame.IntentsInfo: Infos[1].Id = null in `Intents`");
    EXPECT_EQ(log[1].text,
              "TestGame.IntentsInfo: TestGame.IntentInfo[2].Id=`IntentId::Smoke` is duplicate in `Intents`");

    info->shared = {nullptr, std::make_shared<IntentInfo>(info->intents[3])};
    info->named.Recache(*info, info->shared);
    EXPECT_EQ(info->named.TryGet(IntentIds::TryGet("Rest")), info->shared[1].get());
    EXPECT_EQ(info->named.TryGet(IntentIds::TryGet("Smoke")), nullptr);
    EXPECT_THAT(log.back().text, EndsWith("Infos[0] = null in `Intents`"));
}
