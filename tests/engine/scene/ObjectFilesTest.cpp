/*
 * Writes small JSON templates, parts and scenes into a content folder, builds objects from them
 * and checks the resulting tree or the message of the failure. Most texts go through MakeFrom,
 * which stores them as a template and makes it below the root of the test scene; FailureOf does
 * the same and hands back the error. The components declared here give the files something to
 * fill: plain fields, references, templates, events and scopes. The scope test also reads a shared
 * journal to see in which order things come to life.
 */
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/ObjectRecord.h"
#include "engine/scene/Operations.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/Scene.h"
#include "engine/scene/ScopeObject.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Label : Component {
    std::string text, font;
    static void Describe(Description<Label>& d) {
        d.Bases<Component>();
        d.Both("text", &Label::text);
        d.Both("font", &Label::font);
    }
};
// Takes a number, a reference to a component, a list of references to objects and a template,
// which the reader has to treat differently. In a file the last three are written as paths.
struct Door : Component {
    int width = 1;
    Ref<Label> label;
    std::vector<Ref<SceneObject>> guests;
    Template key;
    static void Describe(Description<Door>& d) {
        d.Bases<Component>();
        d.Both("width", &Door::width);
        d.Both("label", &Door::label);
        d.Both("guests", &Door::guests);
        d.Both("key", &Door::key);
    }
};

class ObjectFilesTest : public testing::Test {
protected:
    ObjectFilesTest() {
        RegisterScene();
        Class::Register<Label, Door>();
        // GetOrAdd lets this key and a written component share one Label: Sign takes its text from
        // here and its font from "Label", and ends up with a single one.
        ObjectKeys::Register("text", [](SceneObject& o, const Json& v) { o.GetOrAdd<Label>().text = v.AsText(); });
        // Registered for text values, beside the key's use with three numbers: "top" lands here
        // and becomes the tag, while [1, 2, 3] still sets the position.
        ObjectKeys::Register(
            "at", [](SceneObject& o, const Json& v) { o.tag = v.AsText(); }, Json::Kind::Text);
    }

    // Counts up before naming the file, so the first call in a test writes T1.json. The fixture is
    // made anew for each test, so the count starts over.
    SceneObject& MakeFrom(const std::string& text) {
        const std::string name = "T" + std::to_string(++count);
        folder.Write("Templates/" + name + ".json", text);
        return Template(name).Make(root);
    }
    // An empty result means that the object was made without an error, so a check for part of a
    // message then fails.
    std::string FailureOf(const std::string& text) {
        try {
            MakeFrom(text);
        } catch (const std::exception& failure) {
            return failure.what();
        }
        return "";
    }

    // The order of these members matters: program is built from the folder's options, and the
    // scene is added once program exists. They are destroyed in reverse, so the folder outlives
    // the program.
    ContentFolder folder;
    Program program{folder.Options()};
    SceneObject& root = Scenes::Current().Add("Test").Root();
    int count = 0;
};

TEST_F(ObjectFilesTest, ReadsObjectsWithTheirComponents) {
    folder.Write("Templates/Keys/Iron.json", "{}");
    // Door stands before the kids in the text and still finds Sign, so a reference may name an
    // object that is written later.
    SceneObject& made = MakeFrom(R"({"name": "House", "at": [1, 2, 3], "turn": [0, 90, 0], "scale": [2, 2, 2],
        "Door": {"width": 4, "label": "Sign", "guests": ["Sign", ""], "key": "Keys/Iron"},
        "kids": [{"name": "Sign", "tag": "main", "active": false, "text": "Open", "Label": {"font": "h1"}},
                 {"name": "Twice", "at": "top", "Label": [{"text": "a"}, {"text": "b"}]},
                 {"name": "Post", "at": [1, 0, 0], "repeat": {"n": 3, "step": [0.5, 0, 0]}}]})");

    EXPECT_EQ(made.LocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(made.LocalScale(), Vector3(2, 2, 2));
    EXPECT_NEAR(made.Forward().x, 1, 1e-5);
    SceneObject& sign = *made.Find("Sign");
    EXPECT_EQ(sign.tag, "main");
    EXPECT_FALSE(sign.IsActive());
    ASSERT_EQ(sign.GetAll<Label>().size(), 1);
    EXPECT_EQ(sign.Get<Label>()->text + sign.Get<Label>()->font, "Openh1");
    const Door& door = *made.Get<Door>();
    EXPECT_EQ(door.width, 4);
    EXPECT_EQ(door.label, sign.Get<Label>());
    EXPECT_THAT(door.guests, ElementsAre(Ref<SceneObject>(&sign), Ref<SceneObject>(&made)));
    EXPECT_EQ(door.key.Path(), "Keys/Iron");
    EXPECT_EQ(made.Find("Twice")->GetAll<Label>()[1]->text, "b");
    EXPECT_EQ(made.Find("Twice")->tag, "top");
    // The number in the name counts from nought, so this is the third post, at 1 + 2 * 0.5 = 2.
    EXPECT_EQ(made.Find("Post (2)")->LocalPosition(), Vector3(2, 0, 0));
}

TEST_F(ObjectFilesTest, PathsWithAPointBeginWhereTheyStand) {
    // Two objects are called Sign. From Hall, "./Sign" means its own child, while plain "Sign" is
    // looked up from the top of the file and finds the other one.
    SceneObject& made = MakeFrom(R"({"kids": [{"name": "Sign"}, {"name": "Hall", "text": "Hall",
        "Door": {"label": ".", "guests": ["./Sign", "Sign", "."]}, "kids": [{"name": "Sign"}]}]})");
    SceneObject& hall = *made.Find("Hall");
    EXPECT_EQ(hall.Get<Door>()->label->text, "Hall");
    EXPECT_THAT(hall.Get<Door>()->guests, ElementsAre(Ref<SceneObject>(hall.Find("Sign")),
                                                      Ref<SceneObject>(made.Find("Sign")), Ref<SceneObject>(&hall)));
    // A Sign stands beside this Door, but not below it. A path with a point does not fall back to
    // the top of the file, so the lookup fails.
    EXPECT_THAT(FailureOf(R"({"kids": [{"name": "Sign"}, {"Door": {"guests": ["./Sign"]}}]})"),
                HasSubstr("there is no object './Sign'"));
}

TEST_F(ObjectFilesTest, PartsAreFilledAndLaidUnder) {
    // A name after $ is replaced by a value, and $$ stands for the sign itself, so "$$5" comes out
    // as "$5".
    folder.Write("Templates/Parts/Window.json",
                 R"({"defaults": {"title": "?"}, "Door": {"width": 5, "label": "Head"}, "kids": [
        {"name": "Head", "text": "-- $title, $$5 --"}, {"name": "Body", "kids": [{"name": "Old"}]}]})");
    // Lays its own width over the 5 of Window. The text "$width" becomes the number 7, as the int
    // field needs.
    folder.Write("Templates/Parts/Sheet.json",
                 R"({"use": "Window", "defaults": {"width": 7}, "Door": {"width": "$width"}})");
    // A kid with the name of one in the part is merged with it, so Body holds both Old and New.
    // More matches nothing and is added at the end. The title given to Sheet is passed on to
    // Window.
    SceneObject& made = MakeFrom(R"({"name": "Screen", "kids": [
        {"name": "A", "use": "Sheet", "with": {"title": "Rooms"}, "Door": {"guests": ["Body/New", "B"]},
         "kids": [{"name": "Body", "kids": [{"name": "New"}]}, {"name": "More"}]},
        {"name": "B", "use": "Window"}]})");

    const Door& door = *made.Find("A")->Get<Door>();
    EXPECT_EQ(door.width, 7);
    EXPECT_EQ(door.label->text, "-- Rooms, $5 --");
    // Body/New lies inside A and B lies beside it, so paths written where a part is used reach
    // into the part as well as into the file around it.
    EXPECT_THAT(door.guests, ElementsAre(Ref<SceneObject>(made.Find("A/Body/New")), Ref<SceneObject>(made.Find("B"))));
    EXPECT_EQ(made.Find("A/Body")->Children().size(), 2);
    EXPECT_EQ(made.Find("A")->Children().back()->name, "More");
    EXPECT_EQ(made.Find("B")->Get<Door>()->label->text, "-- ?, $5 --");
}

TEST_F(ObjectFilesTest, RefusesMistakesWithTheirPlace) {
    folder.Write("Templates/Parts/Loop.json", R"({"kids": [{"use": "Loop"}]})");
    folder.Write("Templates/Parts/Crooked.json", R"({"kids": [{"name": "Roof", "color": 1}]})");
    // The first case must stay first, because it expects the name T1.json. The last one shows that
    // a mistake inside a part is reported with the part's name and the place within that part.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"kids": [{"name": "A", "color": 1}]})", "T1.json: A.color: objects have no such key"},
        {R"({"name": "A", "": 1})", ".: objects have no such key"},
        {R"({"name": "A", "Wall": {}})", ".Wall: there is no component"},
        {R"({"Door": {"height": 1}})", ".Door.height: "},
        {R"({"Door": {"label": "Nobody"}})", ".Door.label: there is no object 'Nobody'"},
        {R"({"Door": {"label": ""}})", "that object has no Engine.Label"},
        {R"({"Door": {"key": "Gold"}})", "no template 'Gold'"},
        {R"({"use": "Nothing"})", "no part 'Nothing'"},
        {R"({"use": "Loop"})", "uses itself"},
        {R"({"text": "$price"})", "nothing gives $price a value"},
        {R"({"name": "House", "kids": [{"use": "Crooked"}]})", "json: part Crooked: Roof.color: objects"},
    };
    for (const auto& [text, problem] : cases)
        EXPECT_THAT(FailureOf(text), HasSubstr(problem)) << text;
    // Gives the loop a frame to clear away what the refused files had begun; nothing of it may
    // stay below root.
    program.Loop().Step(0.01);
    EXPECT_TRUE(root.Children().empty());
}

struct Bell : Component {
    BoundEvent<> onRing;
    static void Describe(Description<Bell>& d) {
        d.Bases<Component>();
        d.Authored<&Bell::onRing>();
    }
};

TEST_F(ObjectFilesTest, EventsCanSwitchObjects) {
    Class::Register<Bell>();
    // The raw string needs the extra dash in its delimiters, since the JSON itself contains a
    // bracket followed by a quote, which would end a plain one.
    SceneObject& made = MakeFrom(R"-({"kids": [{"name": "Lamp"}],
        "Bell": {"onRing": ["Lamp: SceneObject.SetActive(false)", "SceneObject.Destroy"]}})-");
    // Ringing the copy must reach the copy's own Lamp and object, so the targets of events are led
    // over to the new tree like other references.
    SceneObject& copy = made.Copy();
    copy.Get<Bell>()->onRing();
    EXPECT_FALSE(copy.Find("Lamp")->IsActive());
    EXPECT_TRUE(copy.IsDestroyed());
    EXPECT_TRUE(made.Find("Lamp")->IsActive());
    EXPECT_FALSE(made.IsDestroyed());
}

std::vector<std::string> journal;

// OnCreate notes the injected number, or 0 if there was none by then, which shows whether
// injection came before creation.
struct Ruler : Component {
    int* rule = nullptr;
    void OnCreate() override { journal.push_back(Object().name + " " + std::to_string(rule ? *rule : 0)); }
    static void Describe(Description<Ruler>& d) {
        d.Bases<Component>();
        d.Injected(&Ruler::rule);
    }
};
struct Counter {
    void Start() { journal.push_back("start"); }
};
struct LocationScope : ScopeObject {
    int rule = 0;
    void Configure(Scope& scope) override {
        scope.Value(rule);
        scope.EntryPoint<Counter>();
    }
    static void Describe(Description<LocationScope>& d) {
        d.Bases<ScopeObject>();
        d.Both("rule", &LocationScope::rule);
    }
};

TEST_F(ObjectFilesTest, ScopesInjectWhatStandsBelow) {
    Class::Register<Ruler, LocationScope>();
    journal.clear();
    // The nearest scope wins: Inner has none and takes 1 from Top, while Own takes its own 2. Late
    // waits to be built by hand, so its Ruler notes 0 and its Counter does not start, which leaves
    // two starts.
    SceneObject& made = MakeFrom(R"({"name": "Top", "LocationScope": {"rule": 1}, "Ruler": {}, "kids": [
        {"name": "Inner", "Ruler": {}},
        {"name": "Own", "LocationScope": {"rule": 2}, "Ruler": {}},
        {"name": "Late", "LocationScope": {"rule": 3, "isBuiltByHand": true, "parentScope": "LocationScope"}, "Ruler": {}}]})");
    EXPECT_THAT(std::exchange(journal, {}), ElementsAre("Top 1", "Inner 1", "Own 2", "Late 0", "start", "start"));

    auto& late = *made.Find("Late")->Get<LocationScope>();
    EXPECT_THROW(late.Container(), std::logic_error);
    // Building late still injects the Ruler below it, but does not create it a second time: the
    // journal gains a start and no new "Late" note.
    late.Build();
    EXPECT_THAT(std::exchange(journal, {}), ElementsAre("start"));
    EXPECT_EQ(*late.Object().Get<Ruler>()->rule, 3);
    EXPECT_EQ(late.Container().All<int>().size(), 3); // below the one built last, "Own"

    made.Find("Inner")->Copy();
    EXPECT_THAT(std::exchange(journal, {}), ElementsAre("Inner 1"));
    {
        // While this stands, new scopes get late as their parent, which makes the numbers 4, 3, 2
        // and 1 visible. After the block the same file sees its own 4 alone.
        const ScopeObject::ParentForNew parent(late);
        EXPECT_EQ(MakeFrom(R"({"LocationScope": {"rule": 4}})").Get<LocationScope>()->Container().All<int>().size(), 4);
    }
    EXPECT_EQ(MakeFrom(R"({"LocationScope": {"rule": 4}})").Get<LocationScope>()->Container().All<int>().size(), 1);
}

TEST_F(ObjectFilesTest, ScenesLoadInSteps) {
    // The 900 copies make the load long enough to be spread over several steps, so that progress
    // is reported more than three times.
    folder.Write("Scenes/Spa.json", R"({"kids": [{"name": "Post", "Label": {"text": "x"}, "repeat": {"n": 900}}]})");
    folder.Write("Scenes/Broken.json", R"({"kids": [{"Nothing": {}}]})");
    EXPECT_TRUE(Scenes::Exists("Spa"));
    EXPECT_FALSE(Scenes::Exists("Sea"));
    Scenes& scenes = Scenes::Current();
    std::vector<float> progress;
    Task<Scene*> load = scenes.Load("Spa", [&](float part) { progress.push_back(part); });
    EXPECT_FALSE(load.IsDone());
    EXPECT_EQ(scenes.Find("Spa"), nullptr);
    program.Loop().Run(0.2);
    ASSERT_TRUE(load.IsDone());
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_GT(progress.size(), 3);
    EXPECT_EQ(progress.back(), 1);
    EXPECT_EQ(scenes.Find("Spa")->Root().GetAllInChildren<Label>().size(), 900);

    scenes.Unload(*scenes.Find("Spa")).Forget();
    EXPECT_EQ(scenes.Find("Spa"), nullptr);
    // The loop does not run between this line and the check, so the failure must be in the log by
    // the time Forget returns.
    scenes.Load("Broken").Forget();
    EXPECT_THAT(Log::Entries().back().text, HasSubstr("Scenes/Broken.json"));
}

} // namespace
} // namespace Engine
