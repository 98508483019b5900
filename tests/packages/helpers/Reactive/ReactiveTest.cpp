/*
 * Checks the reactive values, lists, dictionaries and classes built from them: which events they
 * send, in which order, and what is already stored at that moment. A Diary listens to them and
 * writes a line for an event; a test makes a change and compares the lines taken since the last
 * look. Values come first, then the collections, then changes that rise from a field through its
 * owner to the collection around it. The last tests load and save the whole as JSON.
 */
#include "packages/helpers/Reactive/ReactiveBase.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/helpers/Reactive/ReactiveList.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <cmath>
#include <gmock/gmock.h>

namespace Korvane::Helpers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Writes down what it hears, in order.
struct Diary : Engine::Trackable {
    std::vector<std::string> lines;

    // Leaves the diary empty, so the next look sees only what came after this one.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

    template <class T>
    void Follow(ReactiveValue<T>& value) {
        // Notes the old and new value together with what is stored while the event runs, which
        // shows whether it comes before or after the store. The value is held by reference and has
        // to stay where it is.
        value.OnChange.AddListener(this, [this, &value](T before, T after) {
            lines.push_back(Text(before) + "->" + Text(after) + " while " + Text(value.Value()));
        });
        value.OnChanged.AddListener(this,
                                    [this, &value](T now) { lines.push_back(Text(now) + "=" + Text(value.Value())); });
    }
    static std::string Text(const std::string& value) { return value; }
    // Whole numbers and counts come here by conversion and print without a point: 3 gives "3".
    static std::string Text(double value) {
        std::ostringstream text;
        text << value;
        return text.str();
    }
};

TEST(ReactiveValue, TellsTheChangeBeforeAndAfterItIsStored) {
    Diary diary;
    ReactiveValue<int> level = 3;
    diary.Follow(level);

    level.Set(3);
    EXPECT_THAT(diary.Take(), IsEmpty());
    level.Set(5);
    EXPECT_THAT(diary.Take(), ElementsAre("3->5 while 3", "5=5"));
    // Restore stores the value without telling anyone.
    level.Restore(9);
    EXPECT_EQ(level, 9);
    EXPECT_THAT(diary.Take(), IsEmpty());
}

TEST(ReactiveValue, NotANumberEqualsItself) {
    Diary diary;
    ReactiveValue<double> value = NAN;
    diary.Follow(value);
    // By == a NAN differs from itself, so a plain comparison would report a change here.
    value.Set(NAN);
    EXPECT_THAT(diary.Take(), IsEmpty());
    value.Set(0);
    EXPECT_THAT(diary.Take(), ElementsAre("nan->0 while nan", "0=0"));
}

TEST(ReactiveValue, StoresWhatThePreprocessorMakesOfAValue) {
    Diary diary;
    ReactiveValue<double> progress([](double value) { return std::clamp(value, 0.0, 1.0); });
    diary.Follow(progress);
    progress.Set(2);
    // OnChange hears the 2 as it was set; what is stored and told by OnChanged is the clamped 1.
    EXPECT_THAT(diary.Take(), ElementsAre("0->2 while 0", "1=1"));
    // The comparison is with the value as it was set.
    progress.Set(1.5);
    // 1.5 differs from the stored 1, so both events are sent although the stored value stays 1.
    EXPECT_THAT(diary.Take(), ElementsAre("1->1.5 while 1", "1=1"));
}

TEST(ReactiveValue, AFailureBeforeTheStoreKeepsTheOldValue) {
    Engine::Trackable target;
    ReactiveValue<std::string> name = std::string("old");
    name.OnChange.AddListener(&target, [] { throw std::runtime_error("no"); });
    // The exception of the listener leaves through Set, before the new value is stored.
    EXPECT_THROW(name.Set("new"), std::runtime_error);
    EXPECT_EQ(name.Value(), "old");
}

TEST(ReactiveValue, WatchStartsWithThePresentValue) {
    struct View : Engine::Trackable {
        std::vector<int> seen;
        void OnLevel(int level) { seen.push_back(level); }
    } view;
    ReactiveValue<int> level = 1;
    // The listener is called at once with 1 and then again for the change to 2.
    level.Watch(&view, &View::OnLevel);
    level.Set(2);
    EXPECT_THAT(view.seen, ElementsAre(1, 2));
}

// Knows no words for itself.
struct Nameless {
    bool operator==(const Nameless&) const = default;
};

TEST(ReactiveValue, SaysWhatItHolds) {
    int five = 5;
    // An empty optional and a null pointer both give "null", another pointer gives what it points
    // to, and a type without a text of its own gives its class name.
    const std::pair<std::string, std::string> cases[] = {
        {ToString(ReactiveValue(true)), "True"},
        {ToString(ReactiveValue(0.1f)), "0.1"},
        {ToString(ReactiveValue(std::string("spa"))), "spa"},
        {ToString(ReactiveValue(std::optional<bool>())), "null"},
        {ToString(ReactiveValue(std::optional(false))), "False"},
        {ToString(ReactiveValue<int*>(nullptr)), "null"},
        {ToString(ReactiveValue(&five)), "5"},
        {ToString(ReactiveValue(Nameless())), Engine::Class::NameOf(typeid(Nameless))},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
    // The F1 reaches the double inside and isn't lost on the wrapper.
    EXPECT_EQ(Engine::Format("{0:F1}", ReactiveValue(2.0)), "2.0") << "in a format it stands for its value";
}

using Text = ReactiveValue<std::string>;

// Writes down how many items the collection has when it tells of a change as a whole.
template <class Collection>
void FollowCollection(Diary& diary, Collection& collection) {
    collection.OnChanged.AddListener(
        &diary, [&](const Collection& changed) { diary.lines.push_back("count " + Diary::Text(changed.Count())); });
}

// Makes a new object on each call, so two items with the same text are still different items.
std::shared_ptr<Text> Item(const char* text) {
    return std::make_shared<Text>(std::string(text));
}

struct List : testing::Test {
    Diary diary;
    // Filled before the constructor below adds its listeners, so the diary says nothing of "a" and
    // "b".
    ReactiveList<Text> list{{Item("a"), Item("b")}};

    List() {
        // The sign is captured by value, because the listeners live on after the constructor has
        // returned.
        const auto log = [&](Engine::Event<std::shared_ptr<Text>>& event, std::string sign) {
            event.AddListener(&diary, [this, sign](const std::shared_ptr<Text>& item) {
                diary.lines.push_back(sign + item->Value());
            });
        };
        const auto logAt = [&](Engine::Event<int, std::shared_ptr<Text>>& event, std::string sign) {
            event.AddListener(&diary, [this, sign](int index, const std::shared_ptr<Text>& item) {
                // Notes the place and also the count at that moment, which shows whether the list
                // was changed before it told.
                diary.lines.push_back(sign + item->Value() + "@" + std::to_string(index) + " of " +
                                      std::to_string(list.Count()));
            });
        };
        log(list.OnItemAdded, "+");
        logAt(list.OnItemAddedAt, "+");
        log(list.OnItemRemoved, "-");
        logAt(list.OnItemRemovedAt, "-");
        FollowCollection(diary, list);
    }
};

TEST_F(List, TellsItemsFirstAndThenTheWhole) {
    list.Add(Item("c"));
    EXPECT_THAT(diary.Take(), ElementsAre("+c", "+c@2 of 3", "count 3"));
    list.Insert(0, Item("d"));
    EXPECT_THAT(diary.Take(), ElementsAre("+d", "+d@0 of 4", "count 4"));
    // After the insertion at the front, place 1 holds "a".
    EXPECT_TRUE(list.Remove(list[1]));
    EXPECT_THAT(diary.Take(), ElementsAre("-a", "-a@1 of 3", "count 3"));
    EXPECT_FALSE(list.Remove(Item("b"))) << "an equal value is another item";
    EXPECT_THAT(diary.Take(), IsEmpty());
    list.Clear();
    // The list is emptied first and then tells of its items with their old places, so each line
    // says "of 0".
    EXPECT_THAT(diary.Take(), ElementsAre("-d", "-d@0 of 0", "-b", "-b@1 of 0", "-c", "-c@2 of 0", "count 0"));
    list.Clear();
    // Clearing an empty list still tells of the whole.
    EXPECT_THAT(diary.Take(), ElementsAre("count 0"));
    list.AddRange({Item("x"), Item("y")});
    // Both items are in the list before the first is told, hence "of 2" at once, and the whole is
    // told once.
    EXPECT_THAT(diary.Take(), ElementsAre("+x", "+x@0 of 2", "+y", "+y@1 of 2", "count 2"));
}

TEST_F(List, ReplacesWithoutRemovals) {
    list.Assign({Item("c")});
    // No removal is told for "a" and "b", so a listener that keeps track of items by these events
    // alone would still have them.
    EXPECT_THAT(diary.Take(), ElementsAre("+c", "+c@0 of 1", "count 1"));
    list.Set(0, list[0]);
    // Putting the same item in its own place is no addition, but the whole is told.
    EXPECT_THAT(diary.Take(), ElementsAre("count 1"));
    list[0]->Set("changed");
    // A list doesn't pass on changes inside its items.
    EXPECT_THAT(diary.Take(), IsEmpty());
}

TEST_F(List, SortsAllOrAStretch) {
    const auto values = [this] {
        std::string text;
        for (const auto& item : list)
            text += item->Value();
        return text;
    };
    list.Assign({Item("d"), Item("a"), Item("c"), Item("b")});
    diary.Take();
    // Sorts two items from place 1 on, downwards: "a" and "c" change places, and "dacb" becomes
    // "dcab".
    list.Sort(1, 2, [](const auto& a, const auto& b) { return a->Value() > b->Value(); });
    EXPECT_EQ(values(), "dcab");
    // Without an order given, the items are compared by their values, not by their pointers.
    list.Sort();
    EXPECT_EQ(values(), "abcd");
    EXPECT_THAT(diary.Take(), ElementsAre("count 4", "count 4"));
}

TEST_F(List, RefusesPositionsOutsideBeforeAnythingChanges) {
    EXPECT_THROW(list.Insert(3, Item("c")), std::out_of_range);
    EXPECT_THROW(list.Insert(-1, Item("c")), std::out_of_range);
    EXPECT_THROW(list.RemoveAt(2), std::out_of_range);
    EXPECT_THROW(list.Set(2, Item("c")), std::out_of_range);
    // With two items, a stretch of 2 from place 1 ends too late, and place 3 is outside even for a
    // stretch of 0.
    for (const auto& [index, count] : {std::pair(-1, 1), {1, 2}, {0, -1}, {3, 0}})
        EXPECT_THROW(list.Sort(index, count, std::less()), std::out_of_range) << index << ", " << count;
    EXPECT_THAT(diary.Take(), IsEmpty());
    EXPECT_EQ(list.Count(), 2);
}

struct Dictionary : testing::Test {
    Diary diary;
    ReactiveDictionary<std::string, Text> dictionary;

    Dictionary() {
        Follow(dictionary.OnItemAdded, "+");
        Follow(dictionary.OnItemChanged, "~");
        Follow(dictionary.OnItemRemoved, "-");
        FollowCollection(diary, dictionary);
    }
    // Writes the sign, the key and the value held at the time of the event.
    void Follow(Engine::Event<std::string, std::shared_ptr<Text>>& event, std::string sign) {
        event.AddListener(&diary, [this, sign](const std::string& key, const std::shared_ptr<Text>& value) {
            diary.lines.push_back(sign + key + ":" + value->Value());
        });
    }
};

TEST_F(Dictionary, ReportsChangesInsideItsValues) {
    const auto value = Item("1");
    dictionary.Add("a", value);
    EXPECT_THAT(diary.Take(), ElementsAre("+a:1", "count 1"));
    value->Set("2");
    // A change inside a value is told as a change of its entry and then of the whole.
    EXPECT_THAT(diary.Take(), ElementsAre("~a:2", "count 1"));
    // Add refuses a key that is taken, and the entry stays as it was; Set is the way to replace
    // it.
    EXPECT_THROW(dictionary.Add("a", Item("3")), std::invalid_argument);
    EXPECT_THAT(diary.Take(), IsEmpty());
    EXPECT_TRUE(dictionary.Remove("a"));
    EXPECT_FALSE(dictionary.Remove("a"));
    EXPECT_THAT(diary.Take(), ElementsAre("-a:2", "count 0"));
    // Removing the entry also ended the watch on its value.
    value->Set("3");
    EXPECT_THAT(diary.Take(), IsEmpty());
}

TEST_F(Dictionary, WatchesAValueThatWasSetOnlyAfterReinit) {
    const auto first = Item("1"), second = Item("2");
    dictionary.Add("a", first);
    diary.Take();
    // The same object under the same key is no change.
    dictionary.Set("a", first);
    EXPECT_THAT(diary.Take(), IsEmpty());
    dictionary.Set("a", second);
    dictionary.Set("b", Item("3"));
    // Set tells of a change for a key that is there and of an addition for a new one.
    EXPECT_THAT(diary.Take(), ElementsAre("~a:2", "count 1", "+b:3", "count 2"));
    // Set ends the watch on the old value and doesn't begin one on the new, so both of these stay
    // unheard.
    first->Set("gone");
    second->Set("silent");
    EXPECT_THAT(diary.Take(), IsEmpty());
    dictionary.Reinit();
    // A second Reinit must not add a second watch, or the change below would be told twice.
    dictionary.Reinit();
    second->Set("heard once");
    EXPECT_THAT(diary.Take(), ElementsAre("~a:heard once", "count 2"));
}

TEST_F(Dictionary, RemovesAKeyOnlyWithItsOwnValue) {
    const auto value = Item("1");
    dictionary.Add("a", value);
    // Taken before "b" is added and yet showing it below: the keys are a view of the dictionary,
    // not a copy.
    const auto keys = dictionary.Keys();
    dictionary.Add("b", Item("2"));
    EXPECT_THAT(std::vector(keys.begin(), keys.end()), ElementsAre("a", "b"));
    EXPECT_EQ(dictionary.Values().front(), value);
    diary.Take();
    // The values are compared as objects, so another item with the same text doesn't match.
    EXPECT_FALSE(dictionary.Remove("a", Item("1")));
    // A missing key isn't the same as a key that holds null.
    EXPECT_FALSE(dictionary.Contains("c", nullptr));
    EXPECT_THAT(diary.Take(), IsEmpty());
    EXPECT_TRUE(dictionary.Remove("a", value));
    EXPECT_THAT(diary.Take(), ElementsAre("-a:1", "count 1"));
}

TEST_F(Dictionary, MakesWhatIsMissing) {
    // Looking up a missing key gives null and adds nothing; the addition is told at GetOrAdd
    // below.
    EXPECT_EQ(dictionary["a"], nullptr);
    const auto made = dictionary.GetOrAdd("a");
    made->Set("x");
    EXPECT_EQ(dictionary.GetOrAdd("a"), made);
    // The function makes the value for a missing key, in place of a default one.
    EXPECT_EQ(dictionary.GetOrAdd("b", [] { return Item("y"); })->Value(), "y");
    // The "~a:x" shows that a value made by GetOrAdd is watched from the start.
    EXPECT_THAT(diary.Take(), ElementsAre("+a:", "count 1", "~a:x", "count 1", "+b:y", "count 2"));
}

TEST_F(Dictionary, ClearsBeforeItTells) {
    dictionary.Add("a", Item("1"));
    dictionary.Add("b", Item("2"));
    diary.Take();
    dictionary.Assign({{"c", Item("3")}, {"d", Item("4")}});
    // Assign first clears and tells of the removals with one count, then adds the entries one by
    // one with a count for each. Unlike the list, it does tell of removals.
    EXPECT_THAT(diary.Take(), ElementsAre("-a:1", "-b:2", "count 0", "+c:3", "count 1", "+d:4", "count 2"));
    // Calls the listener at once for the entries that are already there.
    dictionary.WatchItems(&diary,
                          [this](const std::string& key, const auto&) { diary.lines.push_back("there: " + key); });
    EXPECT_THAT(diary.Take(), ElementsAre("there: c", "there: d"));
}

TEST_F(Dictionary, AListenerMayRemoveWhatChanged) {
    const auto value = dictionary.GetOrAdd("a");
    // Removes the entry while the event about it is still running, so the dictionary can't rely on
    // the entry once its listeners have been called.
    dictionary.OnItemChanged.AddListener(&diary,
                                         [this](const std::string& key, const auto&) { dictionary.Remove(key); });
    diary.Take();
    value->Set("x");
    // The first "count 0" comes from the removal inside the listener, the second ends the change
    // that started it.
    EXPECT_THAT(diary.Take(), ElementsAre("~a:x", "-a:x", "count 0", "count 0"));
}

struct Guest : ReactiveBase<Guest> {
    ReactiveValue<int> level;
    ReactiveValue<int> unwatched;
    ReactiveDictionary<std::string, ReactiveValue<double>> moods;
    // Passes changes of these two fields on to the OnChanged of the guest. A field that isn't
    // named here changes silently.
    Guest() { WatchFields(level, moods); }

    static void Describe(Engine::Description<Guest>& d) {
        // A level of 0 is left out of the file.
        d.Saved("Level", &Guest::level).OmitDefault();
        d.Saved("Moods", &Guest::moods);
    }
};

TEST(ReactiveBase, ChangesWithItsWatchedFieldsHoweverDeep) {
    Diary diary;
    ReactiveDictionary<std::string, Guest> guests;
    // The guest is made after this, and the dictionary watches it before the test adds its own
    // listener below. That is why "count" comes before "level".
    FollowCollection(diary, guests);
    const auto guest = guests.GetOrAdd("knight");
    guest->OnChanged.AddListener(
        &diary, [&](const Guest& changed) { diary.lines.push_back("level " + Diary::Text(changed.level)); });
    diary.Take();
    // Neither an unwatched field nor a Restore is told further up.
    guest->unwatched.Set(1);
    guest->level.Restore(2);
    EXPECT_THAT(diary.Take(), IsEmpty());
    guest->level.Set(3);
    EXPECT_THAT(diary.Take(), ElementsAre("count 1", "level 3"));
    guest->moods.GetOrAdd("rest")->Set(0.5);
    // Two changes are told here, the new mood and then its value, and both rise through the guest
    // to the dictionary.
    EXPECT_THAT(diary.Take(), ElementsAre("count 1", "level 3", "count 1", "level 3"));
}

struct Resort {
    ReactiveValue<std::string> name;
    Guest manager;
    ReactiveList<Guest> staff;
    ReactiveDictionary<int, Guest> guests;

    static void Describe(Engine::Description<Resort>& d) {
        d.Saved("Name", &Resort::name);
        d.Saved("Manager", &Resort::manager);
        d.Saved("Staff", &Resort::staff);
        d.Saved("Guests", &Resort::guests);
    }
};

// The form that saving must reproduce letter by letter: reactive values stand bare, without a
// wrapper, fields come in the order of Describe, and the guest among the staff has no Level
// because it is 0.
constexpr const char* SavedResort = R"({"Name":"Spa","Manager":{"Level":2,"Moods":{}},)"
                                    R"("Staff":[{"Moods":{"rest":0.5}}],"Guests":{"7":{"Level":1,"Moods":{}}}})";

TEST(ReactiveFiles, HoldBareValuesAndFillWhatIsThere) {
    Diary diary;
    Resort resort;
    diary.Follow(resort.name);
    diary.Follow(resort.manager.level);
    FollowCollection(diary, resort.staff);
    FollowCollection(diary, resort.guests);
    // Stands in the dictionary before the load and isn't in the file.
    resort.guests.GetOrAdd(3);
    diary.Take();

    Engine::FromJson(resort, Engine::Json::Parse(SavedResort));
    // Guest 3 stays and 7 joins it, hence "count 2". The name and the manager's level are loaded
    // without an event.
    EXPECT_THAT(diary.Take(), ElementsAre("count 1", "count 2")) << "only the collections tell of their loading";
    resort.guests[3]->level.Set(5);
    resort.guests[7]->level.Set(6);
    // Guest 3 was watched before the load and 7 came with it. Both are watched, and neither twice.
    EXPECT_THAT(diary.Take(), ElementsAre("count 2", "count 2")) << "each change is reported once";
    // Taking guest 3 out and setting the level of 7 back to 1 brings the resort to what the file
    // says.
    resort.guests.Remove(3);
    resort.guests[7]->level.Set(1);
    EXPECT_EQ(Engine::ToJson(resort).Dump(), SavedResort);
    // The copy has to save the same text as the original.
    EXPECT_EQ(Engine::ToJson(*Engine::Clone(resort)).Dump(), SavedResort);
}

TEST(ReactiveFiles, FieldsAreFoundByTheirEvents) {
    Resort resort;
    std::vector<Engine::EventBase*> events;
    for (const Engine::Field& field : Engine::Class::Of<Resort>().Fields())
        events.push_back(field.Get<Engine::EventBase>(&resort));
    EXPECT_THAT(events, ElementsAre(&resort.name.OnChanged, &resort.manager.OnChanged, &resort.staff.OnChanged,
                                    &resort.guests.OnChanged));
}

} // namespace
} // namespace Korvane::Helpers
