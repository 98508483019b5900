#include "packages/helpers/Utils/BatchLog.h"

#include "engine/runtime/Asset.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

using Korvane::Helpers::BatchLog;

TEST(BatchLog, WritesOneEntryAtItsHighestLevel) {
    const Engine::Program program;
    Engine::Asset asset;
    asset.SetName("Units");
    const auto& log = Engine::Log::Entries();
    {
        BatchLog batch(asset);
        batch.As(Engine::LogLevel::Error).Log("Unknown {0}", 5).As(Engine::LogLevel::Warning);
        batch.LogLine("{braces}").Log("end");
        EXPECT_TRUE(log.empty());
    }
    ASSERT_EQ(log.size(), 1u);
    EXPECT_EQ(log[0].text, "Asset[Units]: Unknown 5 {braces}\nend ");
    EXPECT_EQ(log[0].level, Engine::LogLevel::Error);

    BatchLog().As(Engine::LogLevel::Error);
    EXPECT_EQ(log.size(), 1u) << "nobody said anything";
}

struct Bell : Engine::Component {};

TEST(BatchLog, BeginsWithItsSource) {
    const Engine::Program program;
    Engine::SceneObject& bed = Engine::Scenes::Current().Add("Main").Root().AddChild("Bed");
    { BatchLog batch(bed); }
    EXPECT_EQ(Engine::Log::Entries().back().text, "SceneObject[Bed]: ");
    const Engine::Component& bell = bed.Add<Bell>();
    { BatchLog batch(bell); }
    EXPECT_EQ(Engine::Log::Entries().back().text, "Bell[Bed]: ");
    { BatchLog batch(program); }
    EXPECT_EQ(Engine::Log::Entries().back().text, "Program: ");
}
