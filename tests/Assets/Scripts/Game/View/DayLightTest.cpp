#include "Game/View/Locations/DayLight.h"

#include "engine/runtime/Json.h"

#include <cmath>
#include <gtest/gtest.h>

using Game::View::DayLightInfo;

TEST(DayLight, PassesGentlyFromHourToHourAndOverMidnight) {
    DayLightInfo day;
    EXPECT_EQ(day.At(12), Engine::SceneLight()) << "without hours it is always the same";
    Engine::FromJson(day, Engine::Json::Parse(R"({"hours": [
        {"hour": 6, "sunPower": 0, "sun": "000000"}, {"hour": 18, "sunPower": 1, "sun": "FFFFFF"}]})"),
                     Engine::Form::Authored);
    struct {
        float hour, power;
    } const cases[] = {{6, 0}, {12, 0.5f}, {18, 1}, {21, 0.84375f}, {0, 0.5f}, {3, 0.15625f}};
    for (const auto& [hour, power] : cases)
        EXPECT_FLOAT_EQ(day.At(hour).sunPower, power) << hour;
    EXPECT_FLOAT_EQ(day.At(12).sun.r, std::sqrt(0.5f));
}
