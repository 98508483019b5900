/*
 * Lets agents walk over a flat floor of 20 by 20 and checks where they are, how fast they go and
 * how near they come to each other. The fixture lays the floor; a test then adds obstacles and
 * agents, gives a goal with Go or Follow and steps the loop by hand, so time passes only in the
 * frames it asks for. A new goal is pending until a frame has run, and arrival is judged with that
 * in mind. Agents keep to their paths, while a separate body below each one may lean aside to make
 * room; tests about crowding therefore measure the bodies.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/navigation/NavArea.h"
#include "engine/navigation/Navigation.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>
#include <random>

using namespace Engine;

namespace {

class NavAgentTest : public testing::Test {
protected:
    // A box is given by its middle and its size: this one is 0.2 high around -0.1, so its top, the
    // floor, lies at height 0 and reaches from -10 to 10 both ways.
    NavAgentTest() { AddArea<NavSurface>({{{0, -0.1f, 0}, {20, 0.2f, 20}}}); }
    template <class T>
    T& AddArea(std::vector<NavBox> boxes) {
        SceneObject& object = scene.Root().AddChild("Area");
        // Switched off while it is put together, so that the area first becomes active with its
        // boxes already in it.
        object.SetActive(false);
        T& area = object.Add<T>();
        area.boxes = std::move(boxes);
        object.SetActive(true);
        return area;
    }
    NavAgent& AddAgent(Vector3 place) {
        SceneObject& object = scene.Root().AddChild("Agent");
        object.SetPosition(place);
        return object.Add<NavAgent>();
    }
    // The distance alone isn't enough: right after Go it can still be 0 although the new path
    // hasn't been found.
    static bool HasArrived(const NavAgent& agent) {
        return !agent.IsPathPending() && agent.RemainingDistance() <= agent.stoppingDistance;
    }
    // Steps until it has arrived and gives the time it took.
    double Arrive(const NavAgent& agent, double frame = 1.0 / 60) {
        // Gives up after 100 s, so an agent who never arrives makes the test fail instead of
        // hanging.
        double time = 0;
        for (; !HasArrived(agent) && time < 100; time += frame)
            program.Loop().Step(frame);
        return time;
    }

    Program program;
    Scene& scene = Scenes::Current().Add("Test");
};

} // namespace

TEST_F(NavAgentTest, ArrivesExactlyInTheTimeItsSpeedAllows) {
    NavAgent& agent = AddAgent({-4, 0, 0});
    const Vector3 goal{4, 0, 1};
    agent.Go(goal);
    EXPECT_TRUE(agent.IsPathPending());
    program.Loop().Run(1);
    EXPECT_NEAR(agent.Velocity().Length(), 2, 0.01f);
    EXPECT_NEAR(agent.RemainingDistance(), (goal - agent.Position()).Length(), 0.001f);
    EXPECT_GT(Dot(agent.Object().Forward(), agent.Velocity()), 1.99f) << "looks where it goes";
    // The way is the root of 8² + 1², about 8.06; at a speed of 2 that takes 4.03 s, and 0.25 s is
    // allowed for getting going. The one second already run is added to what Arrive measures.
    EXPECT_NEAR(Arrive(agent) + 1, std::hypot(8.0, 1.0) / 2 + 0.25, 0.1);
    EXPECT_EQ(agent.Object().Position(), goal);
    // He stands exactly on the goal, but his velocity is asked one frame later, when he no longer
    // moves.
    program.Loop().Step(0.01);
    EXPECT_EQ(agent.Velocity(), Vector3());
}

TEST_F(NavAgentTest, TurnsBeforeItSetsOut) {
    NavAgent& agent = AddAgent({0, 0, 0});
    for (const Vector3 goal : {Vector3{0, 0, -3}, {0, 0, 0}, {-3, 0, 0.5f}}) {
        // He first sets out the opposite way and is called back after one second, too early to
        // have come 3 units far, so he must turn round while moving.
        for (const Vector3 next : {-goal, goal}) { // he is called back on the way
            agent.Go(next);
            for (int i = 0; i < 60; i++) {
                program.Loop().Step(1.0 / 60);
                // Whatever way he has to turn, he may slide backwards at 0.4 at most.
                EXPECT_GE(Dot(agent.Object().Forward(), agent.Velocity()), -0.4f);
            }
        }
        Arrive(agent);
        EXPECT_EQ(agent.Position(), goal);
    }
}

// Whoever waits for an arrival must not take the state from before Go for it. Even with no
// distance to go there is one frame in which he hasn't arrived.
TEST_F(NavAgentTest, GoingToWhereItStandsIsPendingForAFrameAndThenDone) {
    NavAgent& agent = AddAgent({1, 0, 1});
    program.Loop().Step(0.01);
    agent.Go({1, 0, 1});
    EXPECT_FALSE(HasArrived(agent));
    program.Loop().Step(0.01);
    EXPECT_TRUE(HasArrived(agent));
}

TEST_F(NavAgentTest, GoesAsNearAsItCanAndSaysSo) {
    // The wall is as long as the floor, so there is no way round it. Its near side is at -0.05,
    // and he must stop somewhere between -0.45 and -0.15.
    NavObstacle& wall = AddArea<NavObstacle>({{{0, 1, 0}, {0.1f, 2, 20}}});
    NavAgent& agent = AddAgent({-3, 0, 0});
    agent.Go({3, 0, 0});
    Arrive(agent);
    EXPECT_NEAR(agent.Position().x, -0.3f, 0.15f);
    EXPECT_FALSE(agent.ReachesDestination());
    // The goal he was given is kept, although his path ends before it.
    EXPECT_EQ(agent.Destination(), (Vector3{3, 0, 0}));

    // Walls can go and come while somebody is under way.
    wall.SetEnabled(false);
    program.Loop().Run(0.12);
    agent.Go({3, 0, 0});
    program.Loop().Run(0.1);
    EXPECT_TRUE(agent.ReachesDestination());
    // No new Go follows here: he has to notice by himself that his path is cut.
    wall.SetEnabled(true);
    Arrive(agent);
    EXPECT_FALSE(agent.ReachesDestination());
}

// With a stopping distance of 1 he halts at 3 - 1 = 2. The next goal at 2.5 is only half a unit
// away, within that distance, so he doesn't move.
TEST_F(NavAgentTest, StopsInTimeForItsStoppingDistance) {
    NavAgent& agent = AddAgent({0, 0, 0});
    agent.stoppingDistance = 1;
    agent.Go({3, 0, 0});
    Arrive(agent);
    program.Loop().Run(1);
    EXPECT_NEAR(agent.Position().x, 2, 0.01f);
    agent.Go({2.5f, 0, 0});
    program.Loop().Run(1);
    EXPECT_NEAR(agent.Position().x, 2, 0.01f);
}

TEST_F(NavAgentTest, OthersMayPlaceItsObject) {
    NavAgent& agent = AddAgent({0, 0, 0});
    agent.Go({3, 0, 0});
    program.Loop().Run(0.5);
    // From here the agent walks on along its path while its object stays where others put it, so
    // the two positions part.
    agent.movesObject = false;
    agent.Object().SetPosition({0, 0.5f, 4});
    program.Loop().Run(0.5);
    EXPECT_EQ(agent.Object().Position(), (Vector3{0, 0.5f, 4}));
    EXPECT_GT(agent.Position().x, 1);
    agent.movesObject = true;
    // Once the agent moves its object again and has no path, it takes over the object's place
    // after a frame, height included, instead of pulling the object back.
    agent.Stop();
    program.Loop().Step(0.01);
    EXPECT_EQ(agent.Position(), (Vector3{0, 0.5f, 4}));
    // Out of the bed, then on.
    agent.Go({3, 0, 4});
    Arrive(agent);
    EXPECT_EQ(agent.Object().Position(), (Vector3{3, 0, 4}));

    agent.Go({0, 0, 0});
    program.Loop().Run(0.2);
    // Switching off drops the path: nothing remains and nothing is pending, so whoever waits for
    // the arrival isn't left waiting.
    agent.SetEnabled(false);
    EXPECT_EQ(agent.RemainingDistance(), 0);
    EXPECT_TRUE(HasArrived(agent));
}

// The bed covers z from -1 to 1, and he lies on top of it. His path is found from there, but
// during the pause he is set down at 1.3, beyond its end. From there the way is straight; a way
// round the bed would lead beyond 0.5 to the side, so 0.15 is enough to tell them apart.
TEST_F(NavAgentTest, WhoGotUpElsewhereLeavesFromThere) {
    AddArea<NavObstacle>({{{0, 0.25f, 0}, {1, 0.5f, 2}}}); // a bed
    NavAgent& agent = AddAgent({0, 0.5f, 0});
    agent.Follow(agent.FindPath({0, 0, 4}));
    agent.Pause(0.5f);
    program.Loop().Run(0.25);
    agent.Object().SetPosition({0, 0, 1.3f});
    while (!HasArrived(agent)) {
        program.Loop().Step(1.0 / 60);
        ASSERT_NEAR(agent.Position().x, 0, 0.15f) << "goes back through the bed";
    }
}

TEST_F(NavAgentTest, CrowdsArriveWhateverTheFrames) {
    // The fixed seed gives the same furniture, trips and frames in each run. Places lie between -9
    // and 8.99, which keeps them inside the floor.
    std::mt19937 random(5);
    const auto place = [&] { return float(random() % 1800) / 100 - 9; };
    std::vector<NavBox> furniture;
    for (int i = 0; i < 60; ++i)
        furniture.push_back({{place(), 0.5f, place()}, {1, 1, 0.4f}, place() * 20});
    AddArea<NavObstacle>(furniture);
    const NavMesh& mesh = Navigation::Current().Mesh();
    std::vector<std::pair<NavAgent*, Vector3>> trips;
    for (int i = 0; i < 100; ++i) {
        // Both ends are moved to the nearest point of the mesh, because a random place may lie
        // within furniture.
        const Vector3 start = *mesh.Nearest({place(), 0, place()}), goal = *mesh.Nearest({place(), 0, place()});
        trips.emplace_back(&AddAgent(start), goal);
        trips.back().first->Go(goal);
    }
    for (double time = 0; time < 40;) {
        // Frames last from 0.001 to 0.25 s, so long steps have to keep to the mesh at corners as
        // well as short ones.
        const double frame = 0.001 + double(random() % 250) / 1000;
        program.Loop().Step(frame);
        time += frame;
        for (const auto& [agent, goal] : trips)
            ASSERT_TRUE(mesh.Nearest(agent->Position(), 0.05f)) << "off the mesh";
    }
    for (const auto& [agent, goal] : trips) {
        EXPECT_TRUE(HasArrived(*agent));
        // Furniture may shut off a goal. Such an agent only has to arrive as near as he can; the
        // others must stand on their goal.
        EXPECT_TRUE(!agent->ReachesDestination() || (agent->Position() - goal).Length() < 0.01f);
    }
}

// Both have the same start and goal, so their paths are the same and only their bodies can part.
TEST_F(NavAgentTest, WhoGoTheSameWayGoSideBySide) {
    std::vector<SceneObject*> bodies;
    for (int i = 0; i < 2; i++) {
        NavAgent& agent = AddAgent({0, 0, -3});
        agent.body = bodies.emplace_back(&agent.Object().AddChild("Body"));
        agent.Go({0, 0, 5});
    }
    program.Loop().Run(2);
    EXPECT_GT(std::abs(bodies[0]->Position().x - bodies[1]->Position().x), 0.5f);
}

TEST_F(NavAgentTest, WhoMeetMakeRoomForEachOther) {
    for (const float aside : {-0.4f, -0.1f, 0.0f, 0.1f, 0.4f}) {
        std::vector<NavAgent*> agents;
        for (const float side : {-1.0f, 1.0f}) {
            // The two walk towards each other on lines as far apart as aside says. At 0.4 or less
            // they would pass nearer than the 0.5 asked for below, so they have to give way, even
            // when they meet head-on at 0.
            NavAgent& agent = *agents.emplace_back(&AddAgent({side * aside / 2, 0, side * 4}));
            agent.body = &agent.Object().AddChild("Body");
            agent.Go({side * aside / 2, 0, side * -4});
        }
        float nearest = 1;
        for (double time = 0; time < 4; time += 1.0 / 60) {
            program.Loop().Step(1.0 / 60);
            nearest = std::min(nearest, (agents[0]->body->Position() - agents[1]->body->Position()).Length());
        }
        EXPECT_GT(nearest, 0.5f) << aside;
        // Removed before the next round, so that each pair meets nobody but each other.
        for (NavAgent* const agent : agents)
            agent->Object().Destroy();
    }
}

TEST_F(NavAgentTest, WhoGoTogetherPassOthersWithoutTouchingEachOther) {
    for (const bool isComing : {false, true})
        for (const float aside : {-0.5f, -0.2f, 0.0f, 0.2f, 0.5f}) {
            std::vector<NavAgent*> agents;
            // Two start on the same spot and walk together; the third stands in their way or comes
            // towards them.
            for (const Vector3 place : {Vector3{0, 0, -4}, {0, 0, -4}, {aside, 0, 1}}) {
                NavAgent& agent = *agents.emplace_back(&AddAgent(place));
                agent.body = &agent.Object().AddChild("Body");
                if (place.z < 0 || isComing)
                    agent.Go({place.x, 0, place.z < 0 ? 4.0f : -4.0f});
            }
            float nearest = 1;
            for (double time = 0; time < 3.5; time += 1.0 / 60) {
                program.Loop().Step(1.0 / 60);
                // The first second doesn't count, because the two who start on one spot need time
                // to part. The remainder pairs each with the next: 0 and 1, 1 and 2, 2 and 0.
                for (size_t i = 0; i < 3 && time > 1; i++) {
                    const Vector3 way = agents[i]->body->Position() - agents[(i + 1) % 3]->body->Position();
                    nearest = std::min(nearest, way.Length());
                }
            }
            EXPECT_GT(nearest, 0.3f) << aside << (isComing ? " comes" : " stands");
            for (NavAgent* const agent : agents)
                agent->Object().Destroy();
        }
}

TEST_F(NavAgentTest, WhoGoTogetherStayOnTheirSides) {
    for (const float aside : {-0.6f, -0.3f, 0.0f, 0.3f, 0.6f}) {
        NavAgent &one = AddAgent({0, 0, -4}), &other = AddAgent({aside, 0, -4});
        for (NavAgent* const agent : {&one, &other}) {
            agent->body = &agent->Object().AddChild("Body");
            agent->Go({0, 0, 4}); // they come nearer and nearer to each other
        }
        float nearest = 1;
        // At a speed of 2 they cover at most 7 of about 8 units, so measuring ends before both
        // reach for the same goal.
        for (double time = 0; time < 3.5; time += 1.0 / 60) {
            program.Loop().Step(1.0 / 60);
            if (time > 1)
                nearest = std::min(nearest, (one.body->Position() - other.body->Position()).Length());
        }
        EXPECT_GT(nearest, 0.5f) << aside;
        one.Object().Destroy();
        other.Object().Destroy();
    }
}

TEST_F(NavAgentTest, OnlyTheBodyLeansAside) {
    NavAgent& agent = AddAgent({0, 0, -3});
    SceneObject& body = agent.Object().AddChild("Body");
    agent.body = &body;
    // Somebody who just stands there, straight on his way.
    AddAgent({0, 0, 1});
    agent.Go({0, 0, 5});
    program.Loop().Run(1);
    // One second after setting out he already leans a little, well before he reaches the one who
    // stands there; about level with him he leans further.
    EXPECT_NEAR(body.LocalPosition().x, 0.12f, 0.001f);
    program.Loop().Run(1.1);
    EXPECT_GT(body.LocalPosition().x, 0.2f);
    // Exactly 0: leaning doesn't bend the path.
    EXPECT_EQ(agent.Position().x, 0);
    agent.SetEnabled(false);
    EXPECT_EQ(body.LocalPosition().x, 0) << "whoever is put to bed lies in its middle";
    agent.SetEnabled(true);
    agent.Go({0, 0, 5});
    program.Loop().Run(5);
    // With the other behind him, the body has come back to the middle exactly, not just nearly.
    EXPECT_EQ(body.LocalPosition().x, 0);
}
