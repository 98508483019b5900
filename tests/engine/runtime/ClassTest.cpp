/*
 * Checks how classes that list their fields in a static Describe are written to JSON, read back,
 * cloned and supplied with what they need. The sample types come first: Record holds many kinds of
 * field, and Money with its two derived classes stands for values held by a base pointer. The
 * fixture registers the concrete types before each test, so that "$type" can name them. Most tests
 * then fill a Record with FromJson and compare its fields, its text from ToJson or the message of
 * a failure.
 */
#include "engine/runtime/Class.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>
#include <set>

namespace Engine {
namespace {

// Files hold the enumerator's name, so the gap before 5 doesn't matter to them.
enum class Season { None, Spring, Summer = 5 };

// Abstract and without a Describe of its own, yet usable as a base in Describe; reading one from a
// file needs a "$type" that names a derived class, unless the pointer already holds an object.
struct Money {
    virtual ~Money() = default;
    virtual double Amount() const = 0;
};

struct Coins : Money {
    double amount = 0;
    double Amount() const override { return amount; }
    static void Describe(Description<Coins>& d) {
        d.Bases<Money>();
        d.Both("amount", &Coins::amount);
    }
};

// Money is the second base, so a Gems and its Money part need not share an address; casts between
// them must adjust the pointer.
struct Gems : Trackable, Money {
    int16_t count = 0;
    double Amount() const override { return count * 100; }
    static void Describe(Description<Gems>& d) {
        d.Bases<Money>();
        d.Both("count", &Gems::count);
    }
};

struct Part {
    int a = 1;
    Vector3 place;
    Vector2Int cell;
    static void Describe(Description<Part>& d) {
        d.Both("a", &Part::a);
        d.Both("place", &Part::place);
        // A cell that still has its default value is left out of the text.
        d.Both("cell", &Part::cell).OmitDefault();
    }
};

struct Slot {
    int version = 0;
    virtual ~Slot() = default;
    // The name in the file is given separately and may differ from the field's, as "Version" does
    // here.
    static void Describe(Description<Slot>& d) { d.Saved("Version", &Slot::version); }
};

struct Record : Slot {
    bool flag = false;
    uint8_t small = 0;
    float third = 0;
    std::string text;
    Season season = Season::None;
    std::optional<int> maybe;
    OrderedSet<std::string> names;
    std::vector<Part> parts;
    OrderedMap<int, std::vector<double>> rows;
    std::map<Season, Color> colors;
    std::shared_ptr<Money> price;
    std::shared_ptr<Money> samePrice;
    std::shared_ptr<double> shared;
    std::shared_ptr<Record> next;
    int authoredOnly = 0;

    // The order here is the order in the text, with the base's fields in front, so moving a line
    // changes what Everything must look like.
    static void Describe(Description<Record>& d) {
        d.Bases<Slot>();
        d.Both("flag", &Record::flag);
        d.Both("small", &Record::small);
        d.Both("third", &Record::third);
        // The key in the file becomes "@", and an empty text is left out.
        d.Both("text", &Record::text).As("@").OmitDefault();
        d.Both("season", &Record::season);
        d.Both("maybe", &Record::maybe);
        d.Both("names", &Record::names);
        d.Both("parts", &Record::parts);
        d.Both("rows", &Record::rows);
        d.Both("colors", &Record::colors);
        d.Both("price", &Record::price);
        d.Both("samePrice", &Record::samePrice);
        d.Both("shared", &Record::shared);
        d.Both("next", &Record::next);
        // Not in Everything, since ToJson leaves out fields that are only authored.
        d.Authored<&Record::authoredOnly>();
    }
};

struct ClassTest : testing::Test {
    Program program;
    ClassTest() { Class::Register<Coins, Gems, Part, Slot, Record>(); }
};

// Must match ToJson's output to the character. The inner "next" shows what is written of an almost
// untouched Record: empty lists and maps stay, but the empty optional, the null pointers and the
// default "@" are missing.
constexpr const char* Everything =
    R"({"Version":3,"flag":true,"small":200,"third":0.1,"@":"x","season":"Summer","maybe":4,"names":["a","b"],)"
    R"("parts":[{"a":2,"place":[1.0,2.5,3.0],"cell":[-1,4]}],"rows":{"-7":[0.5,1e+300]},"colors":{"Spring":"F08262"},)"
    R"("price":{"$type":"Engine.Gems","count":5},"shared":0.5,"next":{"Version":1,"flag":false,"small":0,"third":0.0,)"
    R"("season":"None","names":[],"parts":[],"rows":{},"colors":{}}})";

TEST_F(ClassTest, EveryKindOfValueComesBack) {
    Record record;
    FromJson(record, Json::Parse(Everything));
    // Five gems at 100 each, which also shows that "$type" picked Gems for the Money pointer.
    EXPECT_EQ(record.price->Amount(), 500);
    EXPECT_EQ(record.third, 0.1f);
    // The float is written as 0.1, not with the digits it would have as a double.
    EXPECT_EQ(ToJson(record).Dump(), Everything);

    Record other;
    // Takes the way through the binary form too, which must lose neither types nor the order of
    // the fields.
    FromJson(other, Json::FromBson(ToJson(record).ToBson()));
    EXPECT_EQ(ToJson(other).Dump(), Everything);
}

TEST_F(ClassTest, CloneIsIndependentAndKeepsWhatIsShared) {
    const auto record = std::make_shared<Record>();
    FromJson(*record, Json::Parse(Everything));
    record->samePrice = record->price;
    // The record now points to itself; a clone that simply followed pointers would never end.
    record->next = record;
    const Slot& base = *record;
    // Only the base is known here, but the clone has the class of the actual object, as the cast
    // below proves.
    const std::shared_ptr<Slot> slot = Clone(base);
    const auto copy = std::dynamic_pointer_cast<Record>(slot);
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->next, copy);
    // One object behind two pointers stays one object in the copy, and the next line shows it is a
    // new one.
    EXPECT_EQ(copy->price, copy->samePrice);
    EXPECT_NE(copy->price, record->price);
    // Breaks both circles. Otherwise the records would keep themselves alive, and ToJson would
    // have to write a structure without end.
    record->next = copy->next = nullptr;
    EXPECT_EQ(ToJson(*copy), ToJson(*record));
}

TEST_F(ClassTest, LoadingFillsWhatIsThere) {
    Record record;
    record.season = Season::Spring;
    record.parts.resize(1);
    record.rows[7] = {1};
    const auto gems = Make<Gems>();
    record.price = gems;
    // Reads into an object that already holds values: unknown keys are skipped, null leaves the
    // season alone, and whatever follows the comma in "$type" is ignored.
    FromJson(record,
             Json::Parse(R"({"forgotten":[1],"season":null,"parts":[{"a":5}],"rows":{"7":[2],"8":[3]},)"
                         R"("price":{"count":9},"samePrice":{"$type":"Engine.Coins, Elsewhere","amount":0.5}})"));
    EXPECT_EQ(record.season, Season::Spring);
    // The list had one part and the file adds another; existing elements are kept, not replaced.
    EXPECT_EQ(record.parts.size(), 2u);
    // Rows that exist already grow in the same way: {1} and [2] give {1, 2}.
    EXPECT_EQ(record.rows[7], (std::vector<double>{1, 2}));
    EXPECT_EQ(record.rows[8], std::vector<double>{3});
    // Without a "$type" the object already there is filled, so the pointer stays the same and gems
    // sees the 9.
    EXPECT_EQ(record.price, gems);
    EXPECT_EQ(gems->count, 9);
    EXPECT_EQ(record.samePrice->Amount(), 0.5);

    // The file's class takes the place of another one.
    FromJson(record, Json::Parse(R"({"price":{"$type":"Engine.Coins","amount":2}})"));
    EXPECT_EQ(record.price->Amount(), 2);
    // The pointer was given a new object; the old one wasn't written to.
    EXPECT_EQ(gems->count, 9);
}

TEST_F(ClassTest, WhatDoesntFitIsNamedByItsPath) {
    struct Case {
        const char *text, *problem;
    };
    // List positions appear in brackets and map keys after a dot, so "rows.7[0]" is the first
    // number in the row with key 7. 256 is one more than a uint8_t can hold.
    const Case cases[] = {
        {R"({"small":256})", "Engine.Record.small: 256 is out of range here"},
        {R"({"season":"Autumn"})", "Engine.Record.season: 'Autumn' is no Engine.Season"},
        {R"({"parts":[{},{"place":[1,2]}]})", "Engine.Record.parts[1].place: There must be 3 numbers, not 2"},
        {R"({"rows":{"7":["x"]}})", "Engine.Record.rows.7[0]: \"x\" is no number"},
        {R"({"price":{"$type":"Engine.Part"}})", "Engine.Record.price: 'Engine.Part' is no Engine.Money"},
        {R"({"price":{"amount":1}})", "Engine.Record.price: Engine.Money can't be created: it is abstract or has no "
                                      "constructor without arguments."},
    };
    for (const auto& [text, problem] : cases) {
        Record record;
        try {
            FromJson(record, Json::Parse(text));
            ADD_FAILURE() << text;
        } catch (const DataError& failure) {
            EXPECT_STREQ(failure.what(), problem);
        }
    }
}

// The same text is refused as authored content but accepted as a save, which is the default form.
TEST_F(ClassTest, NullIsAMistakeInAListThatSomebodyWrites) {
    const std::pair<const char*, std::string> cases[] = {{R"({"parts":[{},null]})", "parts[1]"},
                                                         {R"({"names":[null]})", "names[0]"},
                                                         {R"({"rows":{"7":null}})", "rows.7"}};
    for (const auto& [text, place] : cases) {
        Record written, saved;
        EXPECT_THAT([&] { FromJson(written, Json::Parse(text), Form::Authored); },
                    testing::ThrowsMessage<DataError>("Engine.Record." + place + ": null is no value here"));
        EXPECT_NO_THROW(FromJson(saved, Json::Parse(text)));
    }
}

// Never registered or described, so it can't be found by its type, nor written even through a
// reference to its known base.
struct Stranger : Money {
    double Amount() const override { return 0; }
};
struct Needy {
    Gems* gems = nullptr;
    Money* money = nullptr;
    Slot* slot = nullptr;
    static void Describe(Description<Needy>& d) {
        d.Injected(&Needy::gems, &Needy::slot);
        // The false makes this one optional: it stays null without a complaint.
        d.Injected(&Needy::money, false);
    }
};

TEST_F(ClassTest, ClassesAreFoundAndInjected) {
    const Class& money = Class::Of<Money>();
    EXPECT_THAT(Class::DerivedFrom(money), testing::ElementsAre(&Class::Of<Coins>(), &Class::Of<Gems>()));
    Gems gems;
    EXPECT_EQ(Class::Find("Engine.Gems, Any")->Cast(&gems, money), static_cast<Money*>(&gems));
    EXPECT_EQ(Class::Find(typeid(Stranger)), nullptr);
    EXPECT_THROW(ToJson(static_cast<const Money&>(Stranger())), std::logic_error);

    Needy needy;
    // Knows Gems only. A request for Money gets null, although a Gems would fit.
    const Supply supply = [&](const std::type_info& type) { return type == typeid(Gems) ? &gems : nullptr; };
    try {
        Class::Of<Needy>().Inject(&needy, supply);
        ADD_FAILURE();
    } catch (const std::logic_error& failure) {
        // Only Slot is named: gems was supplied, and money may be missing.
        EXPECT_STREQ(failure.what(), "Engine.Needy needs what nobody supplies: Engine.Slot");
    }
    // What could be supplied is set although the call threw, so a failed Inject can leave an
    // object partly filled.
    EXPECT_EQ(needy.gems, &gems);
}

struct Left {
    int sum = 0;
    static void Describe(Description<Left>& d) { d.Saved("sum", &Left::sum); }
};
struct Right {
    int sum = 0;
    static void Describe(Description<Right>& d) { d.Saved("sum", &Right::sum); }
};
struct Both : Left, Right {
    static void Describe(Description<Both>& d) { d.Bases<Left, Right>(); }
};

TEST_F(ClassTest, BasesDontShareAFieldsName) {
    // Both bases save a "sum", and one key can't stand for two fields. Asking for the class is
    // enough to throw, before any object is read or written.
    EXPECT_THROW(Class::Of<Both>(), std::logic_error);
}

struct Clock : Trackable {};
struct Reader {
    Ref<Clock> clock;
    static void Describe(Description<Reader>& d) { d.Injected(&Reader::clock); }
};

TEST_F(ClassTest, InjectedReferencesEndWithWhatTheyPointTo) {
    auto clock = Make<Clock>();
    Reader reader;
    // Answers every request with the clock, which will do because Reader has just one.
    Class::Of<Reader>().Inject(&reader, [&](const std::type_info&) { return clock.get(); });
    EXPECT_EQ(reader.clock, clock.get());
    // Drops the only owner. The Ref turns null by itself, where a plain pointer would dangle.
    clock.reset();
    EXPECT_EQ(reader.clock, nullptr);
}

} // namespace
} // namespace Engine
