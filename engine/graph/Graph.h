// What somebody does all day, as a list of wishes with the most urgent first:
//
//     {"$type": "Engine.Graph",
//     "variables": {"leaves": false},
//     "on": {
//       "Start": ["SpawnHome()", "think"],
//       "own EventUnitCome": ["if $leaves: RemoveSelf()", "think"]},
//     "do": {
//       "think": ["needs", "TryInteract('', Walk)", "Wait(5)", "think"],
//       "needs": ["if $unit.food < 65: TryUseAny(DinningRoom, Walk)"]}}
//
// A list is tried line by line until something begins. A verb that finds nothing lets the next line try, and so does
// the name of another list in which nothing began. Wait(seconds) goes on later, Wait(0) in the next frame; Stop leaves
// everything as it is.
//
// "own" in front of an event: only when it tells of this unit. $event.place is what it tells, $leaves the graph's own
// variable, $unit.food one that the program keeps. Conditions are made of and, or, not, is, in, <, <=, >, >=, +, - and
// *. Verbs take their arguments by place or by name: TryUseHome(Bed, reuseOnComplete: true).
#pragma once

#include "engine/graph/GraphPlan.h"

namespace Engine {

// Shared by all who live by it. It never changes.
class Graph final : public Asset {
public:
    const GraphPlan& Plan() const { return plan; }

    static void Describe(Description<Graph>& d);

protected:
    void OnEnable() override;

private:
    Json variables = Json::Object(), answers = Json::Object(), lists = Json::Object();
    GraphPlan plan;
};

} // namespace Engine
