// A small inn for graphs: guests who eat, bathe and sleep in rooms with few places. What they do takes ten seconds, and
// they write down what they began.
#pragma once

#include "engine/graph/GraphMachine.h"
#include "engine/graph/GraphTable.h"
#include "engine/graph/RegisterGraph.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <map>

namespace Inn {

using Engine::SceneObject;

// Gives each derived type a fixed set of assets, listed in its All, which are compared by address.
template <class T>
struct Named : Engine::Asset {
    // The map is filled at the first call and never changed afterwards, so the pointers stay valid
    // and the same name gives the same address each time. A name that isn't in All gives null.
    // std::less<> allows looking up a string_view without building a string.
    static T* FindNamed(std::string_view wanted) {
        static std::map<std::string, T, std::less<>> all;
        if (all.empty())
            for (const char* const each : T::All)
                all[each].SetName(each);
        const auto found = all.find(wanted);
        return found == all.end() ? nullptr : &found->second;
    }
};
struct RoomId : Named<RoomId> {
    static constexpr const char* All[] = {"Door", "Table", "Bath", "Bed", "Laundry"};
};
// Laundry is also a RoomId, but each type has its own map, so the two are different objects.
struct JobId : Named<JobId> {
    static constexpr const char* All[] = {"Dinner", "Night", "Laundry"};
};
enum class Speed { Walk, Run };

struct Room : Engine::Component {
    RoomId* id = nullptr;
    int places = 1;
    RoomId* Id() const { return id; }

    // The list belongs to the program, not to the class. Rooms enter it when created, so its order
    // decides which of several free rooms is taken first.
    static std::vector<Room*>& All() { return Engine::Program::Part<std::vector<Room*>>(); }
    static void Describe(Engine::Description<Room>& d) { d.Bases<Component>(); }

protected:
    void OnCreate() override { All().push_back(this); }
    void OnDestroy() override { std::erase(All(), this); }
};

class Guest;
// The names are what a graph writes behind $event, as in $event.unit. The first argument is a
// guest, which lets a graph listen to "own EventCome"; EventJob has no guest and can't be used so.
struct EventCome : Engine::GraphEvent<EventCome, Guest*, SceneObject*> {
    static constexpr const char *Arg1Name = "unit", *Arg2Name = "place";
};
struct EventUsed : Engine::GraphEvent<EventUsed, Guest*, Room*> {
    static constexpr const char *Arg1Name = "user", *Arg2Name = "room";
};
struct EventJob : Engine::GraphEvent<EventJob, JobId*, double> {
    static constexpr const char *Arg1Name = "id", *Arg2Name = "hours";
};

class Guest : public Engine::Component {
public:
    // Verbs.
    void Go(RoomId* id, Speed speed) {
        Begin("Go " + id->Name() + (speed == Speed::Run ? " fast" : ""));
        // Restart ends what the verb before had begun and gives the token for the new walk. Nobody
        // waits for the task.
        GoAsync(verb.Restart()).Forget();
    }
    // Takes the first room of this id with a free place; otherwise it returns false and leaves the
    // current verb running. The places are checked before that verb ends, so a guest who fills a
    // room with one place can't begin to use it again.
    bool TryUse(RoomId* id, Speed, bool again) {
        for (Room* const each : Room::All())
            if (each->id == id && each->places > 0) {
                Begin("Use " + id->Name() + (again ? " again" : ""));
                UseAsync(each, verb.Restart()).Forget();
                return true;
            }
        return false;
    }
    // Goes by the id, so another room of the same id may be the one taken. Null finds nothing.
    bool TryUse(Room* given, Speed speed) { return given && TryUse(given->id, speed, false); }
    bool TryRest() {
        Begin("Rest");
        // Ends the verb before; resting itself starts no task and tells no event.
        verb.Restart();
        return true;
    }
    void Leave() {
        Begin("Leave");
        Object().Destroy();
    }

    // Members.
    Room* CurrentRoom() const { return room; }
    bool IsAlone() const { return isAlone; }
    // Every room needs an id by now, as its name is read. On a miss, found is set to null, so no
    // older value stays in the variable.
    bool FindRoom(const std::string& match, Room*& found) const {
        const auto room = std::ranges::find(Room::All(), match, [](Room* each) { return each->id->Name(); });
        found = room == Room::All().end() ? nullptr : *room;
        return found;
    }
    // The quotes tell words apart from verbs in the list. Speaking doesn't touch the running verb.
    void Say(const std::string& text) { did.push_back("'" + text + "'"); }
    // Comes where he is, at once.
    void Ring() { EventCome::Trigger(this, &Object()); }
    void Fail() { throw std::runtime_error("the soup is gone"); }

    static void Describe(Engine::Description<Guest>& d) { d.Bases<Component>(); }

    std::vector<std::string> did;
    Room* room = nullptr;
    bool isAlone = true;

private:
    void Begin(const std::string& what) { did.push_back(what); }
    Engine::Task<> GoAsync(Engine::CancellationToken) {
        co_await Engine::Delay(10);
        EventCome::Trigger(this, &Object());
    }
    // The place is taken at once and kept after EventUsed, so he stays in the room until another
    // verb or his own end cuts the long delay short.
    Engine::Task<> UseAsync(Room* used, Engine::CancellationToken) {
        used->places--;
        room = used;
        try {
            co_await Engine::Delay(10);
            EventUsed::Trigger(this, used);
            co_await Engine::Delay(1000);
        } catch (...) {
            // Runs when the use is broken off: the place is given back, and the exception goes on
            // so that the task still ends as cancelled. The room is cleared only if no newer use
            // has already set another.
            used->places++;
            if (room == used)
                room = nullptr;
            throw;
        }
    }
    // Bound to the guest's lifetime, so a running verb ends with him.
    Engine::CancellationSource verb{Lifetime()};
};

// Tries the rooms of a list by turns.
class Turns {
public:
    // The list must not be empty. The count rises even when the room turns out to be full, so the
    // next call tries the next one: with two rooms it takes 0, 1, 0. Without a guest it stays as
    // it is.
    bool TryNext(const std::vector<RoomId*>& rooms, Guest* guest) {
        return guest && guest->TryUse(rooms[next++ % rooms.size()], Speed::Walk, false);
    }
    double Count() { return double(next); }

private:
    size_t next = 0;
};

// Called by the fixtures for each test, so it has to bear being repeated. Verbs begin something
// and end the thought, while members are only asked or called on the way. The casts choose between
// the two forms of TryUse, and the names and defaults given here are what graphs may write or
// leave out.
inline void Register() {
    using Engine::GraphTable;
    Engine::RegisterScene();
    Engine::RegisterGraph();
    Engine::Class::Register<Guest, Room>();
    GraphTable::Events<EventCome, EventUsed, EventJob>();
    GraphTable::Verb("Go", &Guest::Go, {"roomId", {"speed", Speed::Walk}});
    GraphTable::Verb("TryUse", static_cast<bool (Guest::*)(RoomId*, Speed, bool)>(&Guest::TryUse),
                     {"roomId", {"speed", Speed::Walk}, {"again", false}});
    GraphTable::Verb("TryUse", static_cast<bool (Guest::*)(Room*, Speed)>(&Guest::TryUse),
                     {"room", {"speed", Speed::Walk}});
    GraphTable::Verb("TryRest", &Guest::TryRest);
    GraphTable::Verb("Leave", &Guest::Leave);
    GraphTable::Member("CurrentRoom", &Guest::CurrentRoom);
    GraphTable::Member("IsAlone", &Guest::IsAlone);
    GraphTable::Member("FindRoom", &Guest::FindRoom, {{"match", ""}, "found"});
    GraphTable::Member("Say", &Guest::Say, {"text"});
    GraphTable::Member("Ring", &Guest::Ring);
    GraphTable::Member("Fail", &Guest::Fail);
    GraphTable::Member("Id", &Room::Id);
    GraphTable::VerbNode<Turns>(&Turns::TryNext, {"rooms", "guest"});
    GraphTable::Variable<double>("unit.food");
    GraphTable::Variable<double>("unit.rest");
    GraphTable::Variable<std::vector<JobId*>>("inn.jobs");
}

} // namespace Inn
