// Reading is left to the JSON library, whose events build our tree; writing is short enough to stand here.
#include "engine/runtime/Json.h"

#include <algorithm>
#include <array>
#include <bit>
#include <charconv>
#include <cmath>
#include <cstring>
#include <limits>
#include <nlohmann/json.hpp>
#include <unordered_set>

namespace Engine {
namespace {

// Write and the BSON writers call themselves for each level, so this also bounds how deep they go
// into a tree that was read.
constexpr size_t MaxDepth = 500;
// Up to this size RefuseTwins compares pairs, at most 120 of them, and spares itself a hash set.
constexpr size_t FewMembers = 16;

// The events of the library's reader, in the order of the text.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    // The text is kept as a view and has to outlive the builder; error messages count its lines.
    Builder(std::string_view where, std::string_view text) : where(where), text(text) {}

    // Moves the tree out, so it is to be called once, after the reader is done.
    Json Result() && { return std::move(root); }

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(int64_t value) override { return Put(value); }
    bool number_unsigned(uint64_t value) override {
        // Beyond int64_t a number goes on as a double and may lose its last digits:
        // 18446744073709551615 becomes 18446744073709551616.
        return value <= uint64_t(std::numeric_limits<int64_t>::max()) ? Put(value) : Put(double(value));
    }
    bool number_float(double value, const std::string&) override { return Put(value); }
    bool string(std::string& value) override { return Put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) override {
        throw std::runtime_error(where + ": binary data isn't used here");
    }

    bool start_object(size_t) override { return Open(Json::Object()); }
    bool start_array(size_t) override { return Open(Json::List()); }
    bool key(std::string& name) override {
        // The member starts as null; Place finds it as the last one and the value that follows
        // replaces it.
        open.back()->Members().push_back({std::move(name), {}});
        return true;
    }
    bool end_object() override {
        // The names are complete only now that the object closes.
        RefuseTwins(open.back()->Members());
        open.pop_back();
        return true;
    }
    bool end_array() override {
        open.pop_back();
        return true;
    }
    bool parse_error(size_t position, const std::string&, const nlohmann::detail::exception& error) override {
        // "[json.exception.parse_error.101] parse error at line 3, column 7: syntax error ...", or another problem
        // without a place. That line is wrong when the reader has just seen a line's end.
        std::string_view what = error.what();
        const size_t place = what.find(": ");
        // Cuts the library's own prefix, so that the message reads like "name:3: syntax error
        // ...".
        what.remove_prefix((place != what.npos ? place : what.find("] ")) + 2);
        // The position counts the letter just read, which is left out here: a line's end that was
        // read last doesn't raise the line. The max keeps position 0 from wrapping around.
        const auto line = 1 + std::ranges::count(text.substr(0, std::max<size_t>(position, 1) - 1), '\n');
        // Errors leave by exception, which is why Parse and FromBson needn't look at what
        // sax_parse returns.
        throw std::runtime_error(where + (!text.data() ? "" : ":" + std::to_string(line)) + ": " + std::string(what));
    }

private:
    bool Put(Json value) {
        Place() = std::move(value);
        return true;
    }
    bool Open(Json value) {
        // Checked before anything is added: with 500 values open, the next list or object is
        // refused.
        if (open.size() >= MaxDepth)
            throw std::runtime_error(where + ": lists and objects are nested too deeply");
        Json& place = Place();
        place = std::move(value);
        // The value must be in its final place before its address is kept.
        open.push_back(&place);
        return true;
    }
    // Only the innermost open value grows, so the addresses of the outer ones hold.
    Json& Place() {
        if (open.empty())
            return root;
        Json& parent = *open.back();
        if (parent.IsList())
            return parent.Items().emplace_back();
        return parent.Members().back().value;
    }
    void RefuseTwins(const Json::Object& members) const {
        const auto refuse = [&](const std::string& key) {
            throw std::runtime_error(where + ": the member \"" + key + "\" stands twice in one object");
        };
        if (members.size() <= FewMembers) {
            for (size_t i = 1; i < members.size(); i++)
                for (size_t j = 0; j < i; j++)
                    if (members[i].key == members[j].key)
                        refuse(members[i].key);
            return;
        }
        // The views point at the members' own names, which stay put during the check.
        std::unordered_set<std::string_view> seen(members.size());
        for (const auto& member : members)
            if (!seen.insert(member.key).second)
                refuse(member.key);
    }

    std::string where;
    std::string_view text; // none for BSON, which has no lines
    Json root;
    // The path from the root to the innermost open list or object. These point into root, which
    // mustn't be moved while reading.
    std::vector<Json*> open;
};

// For values already known not to be finite. AsNumber compares with the same words, so such
// numbers survive writing and reading.
std::string_view NotFinite(double value) {
    return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
}

// What stands behind a backslash for each letter that can't stand for itself: "u" is a number. 0 for all others.
constexpr auto Escapes = [] {
    std::array<char, 128> escapes{};
    // Filled before the named letters, since line end, return and tab lie in this range and get
    // their short forms afterwards.
    std::fill_n(escapes.begin(), 0x20, 'u');
    for (const auto& [letter, escape] : {std::pair('"', '"'), {'\\', '\\'}, {'\n', 'n'}, {'\r', 'r'}, {'\t', 't'}})
        escapes[size_t(letter)] = escape;
    return escapes;
}();

// Letter by letter into room that is there already: what waits for the metrics may be long, and is saved often.
void WriteAscii(std::string& out, std::string_view text) {
    size_t size = text.size();
    for (const char c : text)
        size += Escapes[size_t(c)] == 0 ? 0 : Escapes[size_t(c)] == 'u' ? 5 : 1;
    const size_t start = out.size();
    out.resize(start + size);
    char* to = out.data() + start;
    for (const char c : text) {
        const char escape = Escapes[size_t(c)];
        if (escape != 0)
            *to++ = '\\';
        if (escape == 'u') {
            // Codes below 0x20 have 0 or 1 as their upper half, so a decimal digit is enough
            // there: 0x1F gives 001f.
            for (const char digit : {'u', '0', '0', char('0' + (c >> 4)), "0123456789abcdef"[c & 15]})
                *to++ = digit;
        } else
            *to++ = escape != 0 ? escape : c;
    }
}

void WriteText(std::string& out, std::string_view text) {
    // Takes the longest beginning that fits off the text. The loop below thereby alternates
    // between runs of ASCII and runs of other bytes.
    const auto takeWhile = [&](auto isWanted) {
        const std::string_view taken = text.substr(0, size_t(std::ranges::find_if_not(text, isWanted) - text.begin()));
        text.remove_prefix(taken.size());
        return taken;
    };
    out += '"';
    while (!text.empty()) {
        WriteAscii(out, takeWhile([](char c) { return c >= 0; }));
        // Beyond ASCII the library checks the text: what isn't valid would make the whole file unreadable.
        if (const std::string_view others = takeWhile([](char c) { return c < 0; }); !others.empty()) {
            // Bytes that aren't valid UTF-8 come out as the replacement character; valid letters
            // stay as they are, because escaping to ASCII is off.
            const std::string valid =
                nlohmann::json(others).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
            // Leaves out the quotes that dump puts around the text.
            out.append(valid, 1, valid.size() - 2);
        }
    }
    out += '"';
}

void WriteNumber(std::string& out, auto value) {
    char digits[32];
    // The shortest digits that read back as the same number; 32 letters hold the longest int64_t
    // or double.
    out.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
}

// With an indent of 0 all is on one line without spaces. The level counts the enclosing lists and
// objects.
void Write(std::string& out, const Json& json, int indent, int level) {
    const auto line = [&](int at) {
        if (indent > 0) {
            out += '\n';
            out.append(size_t(at) * size_t(indent), ' ');
        }
    };
    const auto all = [&](char open, char close, const auto& parts, auto write) {
        out += open;
        for (const auto& part : parts) {
            // The first part is known by its address, so no counter is needed.
            if (&part != &parts.front())
                out += ',';
            line(level + 1);
            write(part);
        }
        // An empty list stays [] on one line.
        if (!parts.empty())
            line(level);
        out += close;
    };

    switch (json.Type()) {
    case Json::Kind::Null:
        out += "null";
        break;
    case Json::Kind::Bool:
        out += json.AsBool() ? "true" : "false";
        break;
    case Json::Kind::Integer:
        WriteNumber(out, json.AsInteger());
        break;
    case Json::Kind::Number: {
        const double value = json.AsNumber();
        // JSON has no numbers for these, so they are written as text.
        if (!std::isfinite(value)) {
            WriteText(out, NotFinite(value));
            break;
        }
        // The search below starts here, as points in earlier output say nothing about this number.
        // 3.0 is written as 3 and needs its ".0"; 1e+300 has its sign already.
        const size_t start = out.size();
        WriteNumber(out, value);
        // Without a sign of its fraction it would come back as an integer.
        if (out.find_first_of(".e", start) == std::string::npos)
            out += ".0";
        break;
    }
    case Json::Kind::Text:
        WriteText(out, json.AsText());
        break;
    case Json::Kind::List:
        all('[', ']', json.Items(), [&](const Json& item) { Write(out, item, indent, level + 1); });
        break;
    case Json::Kind::Object:
        all('{', '}', json.Members(), [&](const Json::Member& member) {
            WriteText(out, member.key);
            out += indent > 0 ? ": " : ":";
            Write(out, member.value, indent, level + 1);
        });
        break;
    }
}

void WriteBytes(std::string& out, auto value) {
    // BSON stores its numbers with the lowest byte first, so they can be copied straight from
    // memory.
    static_assert(std::endian::native == std::endian::little);
    out.append(reinterpret_cast<const char*>(&value), sizeof value);
}

void WriteBsonDocument(std::string& out, const Json& json);

void WriteBsonElement(std::string& out, std::string_view key, const Json& json) {
    // What precedes a value: its type, its name and a zero byte. The name has no length of its
    // own, so a zero inside would end it early and shift what follows.
    const auto head = [&](char type) {
        if (key.find('\0') != std::string_view::npos)
            throw std::runtime_error("BSON can't hold a member whose name contains a zero character");
        out += type;
        out += key;
        out += '\0';
    };
    switch (json.Type()) {
    case Json::Kind::Null:
        return head(0x0A);
    case Json::Kind::Bool:
        head(0x08);
        out += char(json.AsBool());
        return;
    case Json::Kind::Integer: {
        const int64_t value = json.AsInteger();
        // The shorter form is taken when the value survives the cast: 5 takes 4 bytes, 3000000000
        // takes 8.
        if (value == int32_t(value)) {
            head(0x10);
            return WriteBytes(out, int32_t(value));
        }
        head(0x12);
        return WriteBytes(out, value);
    }
    case Json::Kind::Number:
        head(0x01);
        return WriteBytes(out, json.AsNumber());
    case Json::Kind::Text:
        head(0x02);
        // The length includes the closing zero: "hi" has 3. The text itself may contain zeros.
        WriteBytes(out, int32_t(json.AsText().size() + 1));
        out += json.AsText();
        out += '\0';
        return;
    case Json::Kind::List:
        head(0x04);
        return WriteBsonDocument(out, json);
    case Json::Kind::Object:
        head(0x03);
        return WriteBsonDocument(out, json);
    }
}

void WriteBsonDocument(std::string& out, const Json& json) {
    const size_t start = out.size();
    // Holds the place of the length, which is known only at the end. It counts itself and the
    // closing zero: {} takes 5 bytes and {"a": 1} takes 4 + 7 + 1 = 12.
    WriteBytes(out, int32_t(0));
    if (json.IsList()) {
        // BSON lists are documents whose names are the indices "0", "1" and so on; 20 digits hold
        // the largest size_t.
        char digits[20];
        size_t index = 0;
        for (const Json& item : json.Items()) {
            const char* end = std::to_chars(digits, digits + sizeof digits, index++).ptr;
            WriteBsonElement(out, {digits, end}, item);
        }
    } else
        for (const auto& [key, value] : json.Members())
            WriteBsonElement(out, key, value);
    out += '\0';
    const auto size = int32_t(out.size() - start);
    out.replace(start, sizeof size, reinterpret_cast<const char*>(&size), sizeof size);
}

[[noreturn]] void Refuse(const Json& json, const char* wanted) {
    // Shows the value itself in the message, as in "5 is no truth value", but not more than 60
    // bytes of it.
    std::string shown = json.Dump();
    if (shown.size() > 60)
        shown = shown.substr(0, 60) + "...";
    throw std::runtime_error(shown + " is no " + wanted);
}

} // namespace

Json Json::Parse(std::string_view text, std::string_view where) {
    Builder builder(where, text);
    nlohmann::json::sax_parse(text, &builder);
    return std::move(builder).Result();
}

Json Json::FromBson(std::string_view document, std::string_view where) {
    int32_t size = 0;
    if (document.size() >= sizeof size)
        std::memcpy(&size, document.data(), sizeof size);
    // A document too short for a length counts as 0 and is refused here, except an empty one,
    // which is left to the reader. A negative length becomes huge and can't match.
    if (size_t(size) != document.size())
        throw std::runtime_error(std::string(where) + ": the document isn't as long as it says");
    Builder builder(where, {});
    nlohmann::json::sax_parse(document, &builder, nlohmann::json::input_format_t::bson);
    return std::move(builder).Result();
}

// Cuts the outermost list or object at its own commas without parsing the parts: [1,{"a":[2,3]}]
// gives 1 and {"a":[2,3]}. The results are views into the text and keep their spaces. If the
// closing bracket is missing, what follows the last comma is left out.
std::vector<std::string_view> Json::Split(std::string_view list) {
    std::vector<std::string_view> items;
    size_t start = 0;
    int depth = 0;
    const auto end = [&](size_t at) {
        if (at > start)
            items.push_back(list.substr(start, at - start));
    };
    for (size_t i = 0; i < list.size(); i++)
        switch (list[i]) {
        case '"':
            // Brackets and commas inside a text don't count, and a backslash hides the quote
            // behind it.
            while (++i < list.size() && list[i] != '"')
                if (list[i] == '\\')
                    i++;
            break;
        case '[':
        case '{':
            if (++depth == 1)
                start = i + 1;
            break;
        case ',':
            if (depth == 1) {
                end(i);
                start = i + 1;
            }
            break;
        case ']':
        case '}':
            if (--depth == 0) {
                end(i);
                return items;
            }
        }
    return items;
}

std::string Json::Dump(int indent) const {
    std::string out;
    Write(out, *this, indent, 0);
    return out;
}

std::string Json::ToBson() const {
    // A list or a single value can't be the outermost thing in BSON.
    if (!IsObject())
        Refuse(*this, "object, and BSON holds only objects");
    std::string out;
    WriteBsonDocument(out, *this);
    return out;
}

// Nothing is converted: 1 or "true" is refused.
bool Json::AsBool() const {
    if (const auto* truth = std::get_if<bool>(&value))
        return *truth;
    Refuse(*this, "truth value");
}

int64_t Json::AsInteger() const {
    if (const auto* integer = std::get_if<int64_t>(&value))
        return *integer;
    // 2^63 itself is one too many for int64_t, while -2^63 just fits, hence the differing
    // comparisons. 5.0 is taken as 5; 5.5 and NaN are refused.
    constexpr double Limit = 0x1p63;
    if (const auto* number = std::get_if<double>(&value))
        if (*number >= -Limit && *number < Limit && *number == std::trunc(*number))
            return int64_t(*number);
    Refuse(*this, "whole number");
}

double Json::AsNumber() const {
    if (const auto* number = std::get_if<double>(&value))
        return *number;
    // Integers beyond 2^53 may be rounded here.
    if (const auto* integer = std::get_if<int64_t>(&value))
        return double(*integer);
    // JSON has no other form for these.
    if (const auto* text = std::get_if<std::string>(&value))
        for (const double special : {std::numeric_limits<double>::quiet_NaN(), HUGE_VAL, -HUGE_VAL})
            if (*text == NotFinite(special))
                return special;
    Refuse(*this, "number");
}

const std::string& Json::AsText() const& {
    if (const auto* text = std::get_if<std::string>(&value))
        return *text;
    Refuse(*this, "text");
}

const Json::List& Json::Items() const& {
    if (const auto* list = std::get_if<List>(&value))
        return *list;
    Refuse(*this, "list");
}

const Json::Object& Json::Members() const& {
    if (const auto* object = std::get_if<Object>(&value))
        return *object;
    Refuse(*this, "object");
}

// Null both for a missing member and for a value that is no object; a member that holds null gives
// a pointer to it. The members are searched one by one.
const Json* Json::Find(std::string_view key) const& {
    if (const auto* object = std::get_if<Object>(&value))
        for (const Member& member : *object)
            if (member.key == key)
                return &member.value;
    return nullptr;
}

// Makes an object of a null value and adds a missing member as null, so even reading through it
// can change the value; Find doesn't. Adding members may move the others, so the reference
// shouldn't be kept.
Json& Json::operator[](std::string_view key) {
    if (IsNull())
        value = Object();
    if (const Json* found = std::as_const(*this).Find(key))
        return const_cast<Json&>(*found);
    return Members().emplace_back(Member{std::string(key), {}}).value;
}

void Json::Add(Json item) {
    if (IsNull())
        value = List();
    Items().push_back(std::move(item));
}

// Compares kinds as well as contents: the integer 1 and the number 1.0 differ, and so do objects
// with the same members in another order.
bool Json::operator==(const Json&) const = default;

} // namespace Engine
