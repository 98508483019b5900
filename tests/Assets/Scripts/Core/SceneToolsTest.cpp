#include "Core/Device/LowMemoryManager.h"
#include "Core/Pools/SimplePool.h"
#include "Core/RegisterCore.h"
#include "engine/device/Device.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "packages/publisher-services/KorvanePlugin.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace Core {
namespace {

using namespace Engine;

struct SceneTools : testing::Test {
    SceneObject& Make(const std::string& record) {
        content.Write("Templates/Thing.json", record);
        return Template("Thing").Make(root);
    }

    ContentFolder content;
    Program program{content.Options()};
    SceneObject& root = Scenes::Current().Add("Main").Root();
};

TEST_F(SceneTools, DelayedInvokeRaisesOnceAndGoes) {
    RegisterCore();
    SceneObject& object =
        Make(R"json({"DelayedInvoke": {"delay": 0.5, "invoke": "SceneObject.SetActive(false)"}})json");
    program.Loop().timeScale = 0;
    program.Loop().Run(0.4);
    EXPECT_TRUE(object.IsActive());
    program.Loop().Run(0.2);
    EXPECT_FALSE(object.IsActive());
    EXPECT_TRUE(object.Components().empty());
}

struct Coin : Component {
    Callback<void(Coin*)> release;
    static void Describe(Description<Coin>& d) { d.Bases<Component>(); }
};

TEST_F(SceneTools, APoolGivesBackWhatCameLast) {
    int made = 0;
    SimplePool<Coin> pool(
        [&](const auto& release) -> Coin& {
            Coin& coin = root.AddChild("Coin" + std::to_string(++made)).Add<Coin>();
            coin.release = release;
            return coin;
        },
        2);
    EXPECT_FALSE(root.Children()[0]->IsActive());
    Coin& second = pool.Retain();
    Coin& first = pool.Retain();
    EXPECT_TRUE(first.Object().IsActive());
    EXPECT_EQ(pool.Retain().Object().name, "Coin3");
    second.release(&second);
    first.release(&first);
    EXPECT_FALSE(second.Object().IsActive());
    EXPECT_EQ(&pool.Retain(), &first);
    second.Object().Destroy();
    program.Loop().Step(0.1);
    EXPECT_EQ(pool.Retain().Object().name, "Coin4") << "its second coin is gone";
}

TEST_F(SceneTools, LowMemoryForgetsFilesAtMostOnceASecond) {
    Scenes::Current().Lasting().AddChild("Services").Add<Korvane::Services::KorvanePlugin>();
    LowMemoryManager::Init();
    const auto nameAfter = [&](double seconds, const std::string& written) {
        program.Loop().Run(seconds);
        const std::string name = Make(R"({"name": ")" + written + "\"}").name;
        Program::Part<Device>().OnLowMemory();
        return name;
    };
    EXPECT_EQ(nameAfter(0.1, "first"), "first");
    EXPECT_EQ(nameAfter(0.1, "second"), "first");
    EXPECT_EQ(nameAfter(0.5, "third"), "third");
    EXPECT_EQ(nameAfter(0.3, "fourth"), "third") << "the calls of the same second don't count";
    program.Loop().Run(0.2);
    Program::Part<Device>().OnLowMemory();
    EXPECT_EQ(nameAfter(0.4, "fifth"), "fifth");
}

} // namespace
} // namespace Core
