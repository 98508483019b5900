#include "engine/runtime/Class.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>
#include <set>

namespace Engine {
namespace {

enum class Season { None, Spring, Summer = 5 };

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
    static void Describe(Description<Part>& d) {
        d.Both("a", &Part::a);
        d.Both("place", &Part::place);
    }
};

struct Slot {
    int version = 0;
    virtual ~Slot() = default;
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

    static void Describe(Description<Record>& d) {
        d.Bases<Slot>();
        d.Both("flag", &Record::flag);
        d.Both("small", &Record::small);
        d.Both("third", &Record::third);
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
        d.Authored("authoredOnly", &Record::authoredOnly);
    }
};

struct ClassTest : testing::Test {
    Program program;
    ClassTest() { Class::Register<Coins, Gems, Part, Slot, Record>(); }
};

constexpr const char* Everything =
    R"({"Version":3,"flag":true,"small":200,"third":0.1,"@":"x","season":"Summer","maybe":4,"names":["a","b"],)"
    R"("parts":[{"a":2,"place":[1.0,2.5,3.0]}],"rows":{"-7":[0.5,1e+300]},"colors":{"Spring":"F08262"},)"
    R"("price":{"$type":"Engine.Gems","count":5},"shared":0.5,"next":{"Version":1,"flag":false,"small":0,"third":0.0,)"
    R"("season":"None","names":[],"parts":[],"rows":{},"colors":{}}})";

TEST_F(ClassTest, EveryKindOfValueComesBack) {
    Record record;
    FromJson(record, Json::Parse(Everything));
    EXPECT_EQ(record.price->Amount(), 500);
    EXPECT_EQ(record.third, 0.1f);
    EXPECT_EQ(ToJson(record).Dump(), Everything);

    Record other;
    FromJson(other, Json::FromBson(ToJson(record).ToBson()));
    EXPECT_EQ(ToJson(other).Dump(), Everything);
}

TEST_F(ClassTest, CloneIsIndependentAndKeepsWhatIsShared) {
    const auto record = std::make_shared<Record>();
    FromJson(*record, Json::Parse(Everything));
    record->samePrice = record->price;
    record->next = record;
    const Slot& base = *record;
    const std::shared_ptr<Slot> slot = Clone(base);
    const auto copy = std::dynamic_pointer_cast<Record>(slot);
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->next, copy);
    EXPECT_EQ(copy->price, copy->samePrice);
    EXPECT_NE(copy->price, record->price);
    record->next = copy->next = nullptr;
    EXPECT_EQ(ToJson(*copy), ToJson(*record));
}

} // namespace
} // namespace Engine
