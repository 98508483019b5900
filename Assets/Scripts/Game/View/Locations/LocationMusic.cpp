#include "Game/View/Locations/LocationMusic.h"

#include "Core/Audio/AudioController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::View {

Engine::Task<> LocationMusic::Follow() {
    while (audio) {
        const float hour = float(schedule->CurrentTime().Value().TimeOfDay().TotalHours());
        const bool isEvening = hour >= eveningBegins || hour < eveningEnds;
        audio->PlayMusic(isEvening && evening ? evening : day);
        co_await Engine::Delay(1, Engine::Clock::Unscaled);
    }
}

void LocationMusic::Describe(Engine::Description<LocationMusic>& d) {
    d.Bases<Component>();
    d.Authored<&LocationMusic::day, &LocationMusic::evening, &LocationMusic::eveningBegins,
               &LocationMusic::eveningEnds>();
    d.Injected(&LocationMusic::audio, false);
    d.Injected(&LocationMusic::schedule);
}

} // namespace Game::View
