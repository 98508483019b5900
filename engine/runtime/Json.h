// A tree of JSON values that keeps the order in which it was written. Text and BSON, both ways.
#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

class Json {
public:
    struct Member;
    using List = std::vector<Json>;
    using Object = std::vector<Member>;
    enum class Kind { Null, Bool, Integer, Number, Text, List, Object };

    Json() = default;
    Json(std::nullptr_t) {}
    Json(std::same_as<bool> auto value) : value(value) {}
    Json(std::integral auto value) requires(!std::same_as<decltype(value), bool>) : value(int64_t(value)) {}
    Json(double value) : value(value) {}
    Json(const char* value) : value(std::string(value)) {}
    Json(std::string_view value) : value(std::string(value)) {}
    Json(std::string value) : value(std::move(value)) {}
    Json(List value) : value(std::move(value)) {}
    Json(Object value) : value(std::move(value)) {}

    // Reads one JSON text. What can't be read is a std::runtime_error "Rooms.json:12: ...".
    static Json Parse(std::string_view text, std::string_view where = "JSON");
    // Reads exactly one document.
    static Json FromBson(std::string_view document, std::string_view where = "BSON");

    // The texts of a list's items as they stand there, unread: a long list would take its time.
    static std::vector<std::string_view> Split(std::string_view list);

    // One line without spaces, or indented by so many spaces a level. Numbers read back as exactly the same.
    std::string Dump(int indent = 0) const;
    // Only an object can be a BSON document.
    std::string ToBson() const;

    Kind Type() const { return Kind(value.index()); }
    bool IsNull() const { return Type() == Kind::Null; }
    bool IsText() const { return Type() == Kind::Text; }
    bool IsList() const { return Type() == Kind::List; }
    bool IsObject() const { return Type() == Kind::Object; }
    bool IsNumber() const { return Type() == Kind::Integer || Type() == Kind::Number; }

    // Each throws std::runtime_error with a sentence when the value is of another kind. A passing value gives its
    // parts away, so that `for (const auto& [key, value] : Json::Parse(text).Members())` is safe.
    bool AsBool() const;
    int64_t AsInteger() const;
    double AsNumber() const;
    const std::string& AsText() const&;
    std::string AsText() && { return std::move(const_cast<std::string&>(std::as_const(*this).AsText())); }
    const List& Items() const&;
    List& Items() & { return const_cast<List&>(std::as_const(*this).Items()); }
    List Items() && { return std::move(Items()); }
    const Object& Members() const&;
    Object& Members() & { return const_cast<Object&>(std::as_const(*this).Members()); }
    Object Members() && { return std::move(Members()); }

    // The member of that name; none when there is none or this is no object.
    const Json* Find(std::string_view key) const&;
    const Json* Find(std::string_view key) const&& = delete;
    // The member of that name, added when missing. Null becomes an object first.
    Json& operator[](std::string_view key);
    void Add(Json item);

    bool operator==(const Json&) const;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> value;
};

struct Json::Member {
    std::string key;
    Json value;

    bool operator==(const Member&) const = default;
};

} // namespace Engine
