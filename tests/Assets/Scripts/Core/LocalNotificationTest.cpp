#include "Core/Notifications/LocalNotification.h"

#include "engine/device/Journal.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Core;

TEST(LocalNotification, AsksThePhoneForEachThingByItself) {
    const ContentFolder player;
    const Engine::Program program{{.saveFolder = player.Path()}};
    const LocalNotification::Notice soup{
        .delaySeconds = 90, .title = "Soup", .message = "It gets cold.", .key = "meal"};
    for (const auto& [id, counted] : {std::pair(33, 1), {31, 31}, {-5, -5}})
        EXPECT_EQ(LocalNotification::SendNotification(id, soup), counted);
    LocalNotification::CancelAllNotifications();
    LocalNotification::ClearAllNotifications();

    const std::vector<Engine::Json> calls = Engine::Program::Part<Engine::Journal>().Read();
    ASSERT_EQ(calls.size(), 3u + 32 + 1);
    EXPECT_EQ(calls[0].Find("class")->AsText(), "com.korvane.notifications.EngineNotificationManager");
    EXPECT_EQ(calls[0].Find("arguments")->Dump(),
              R"([1,90000,"Soup","It gets cold.",11,"","It gets cold.",true,false,"meal",)"
              R"("org.korvane.korvanesdkengine.KorvaneEngineSDKActivity"])");
    for (int id = 0; id < 32; id++) {
        EXPECT_EQ(calls[size_t(id) + 3].Find("request")->AsText(), "CancelNotification");
        EXPECT_EQ(calls[size_t(id) + 3].Find("arguments")->Dump(), "[" + std::to_string(id) + "]");
    }
    EXPECT_EQ(calls.back().Find("request")->AsText(), "ClearAll");
}
