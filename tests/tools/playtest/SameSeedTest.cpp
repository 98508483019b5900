// What happens by chance follows from the seed alone, and not from where things lie in the computer's memory.
#include "GameTest.h"

#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/Ids.h"

using namespace Game;

struct SameSeedTest : GameChecks {
    // Busy people in a new resort. What was played before has left another memory behind.
    static std::string Play(uint64_t seed) {
        const ContentFolder own;
        Playtest playtest({.saveFolder = own.Path(), .seed = seed});
        playtest.Seconds(6);
        for (int i = 0; i < 16; i++)
            Logic<Controller::UnitsController>().Add(Data::UnitIds::TryGet(i % 4 ? "Guest" : "Chef"), true);
        playtest.Frames(1200, 0.1);
        return playtest.Units().Dump();
    }
};

TEST_F(SameSeedTest, GivesTheSameGameAgain) {
    const std::string first = Play(7);
    EXPECT_EQ(Play(7), first);
    EXPECT_NE(Play(8), first);
}
