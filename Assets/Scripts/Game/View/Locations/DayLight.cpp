#include "Game/View/Locations/DayLight.h"

#include "Game/Controller/Schedule/ScheduleController.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/FrameLoop.h"

#include <algorithm>
#include <cmath>

namespace Game::View {

using Engine::Color;
using Engine::SceneLight;

// Half way between red and green lies yellow, not mud.
static Color Blend(const Color& a, const Color& b, float t) {
    const auto part = [t](float x, float y) { return std::sqrt(Engine::Mix(x * x, y * y, t)); };
    return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b)};
}

SceneLight DayLightInfo::At(float hour) const {
    if (hours.empty())
        return {};
    const auto next = std::ranges::find_if(hours, [hour](const Hour& each) { return each.hour > hour; });
    const Hour& a = next == hours.begin() ? hours.back() : next[-1];
    const Hour& b = next == hours.end() ? hours.front() : *next;
    const auto since = [&a](float to) { return to < a.hour ? to + 24 - a.hour : to - a.hour; };
    const float share = since(b.hour) > 0 ? since(hour) / since(b.hour) : 0;
    const float t = share * share * (3 - 2 * share);

    SceneLight light;
    for (const auto color : {&SceneLight::sun, &SceneLight::sky, &SceneLight::bounce, &SceneLight::rim,
                             &SceneLight::lamp, &SceneLight::distance})
        light.*color = Blend(a.*color, b.*color, t);
    for (const auto number : {&SceneLight::sunPower, &SceneLight::skyPower, &SceneLight::bouncePower,
                              &SceneLight::rimPower, &SceneLight::lampPower, &SceneLight::blue, &SceneLight::softness})
        light.*number = Engine::Mix(a.*number, b.*number, t);
    light.toSun = Engine::Mix(a.toSun, b.toSun, t);
    return light;
}

// Once a second is enough for eyes. With every frame the picture would never come to rest.
Engine::Task<> DayLight::Follow() {
    auto* const sunlight = Object().Get<Engine::Sunlight>();
    while (sunlight && day) {
        sunlight->light = day->At(float(schedule->CurrentTime().Value().TimeOfDay().TotalHours()));
        co_await Engine::Delay(1, Engine::Clock::Unscaled);
    }
}

void DayLightInfo::Hour::Describe(Engine::Description<Hour>& d) {
    d.Bases<SceneLight>();
    d.Authored<&Hour::hour>();
}

void DayLightInfo::Describe(Engine::Description<DayLightInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&DayLightInfo::hours>();
}

void DayLight::Describe(Engine::Description<DayLight>& d) {
    d.Bases<Component>();
    d.Authored<&DayLight::day>();
    d.Injected(&DayLight::schedule);
}

} // namespace Game::View
