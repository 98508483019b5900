/*
 * Turns vectors, quaternions, rectangles and colours into JSON and back. Writing gives a list of
 * numbers, or a hex text for a colour that survives it. A list is read through ReadNumbers, which
 * checks the count and then fills the members in their order. Shorter forms are read as well: one
 * number for a whole float vector, three angles for a quaternion. Input that doesn't fit ends in
 * an exception.
 */
#include "engine/runtime/ValueTypes.h"

#include "engine/runtime/Geometry.h"

namespace Engine {
namespace {

template <class... F>
Json WriteNumbers(F... numbers) {
    return Json::List{ShortestDouble(numbers)...};
}

void ReadNumber(const Json& json, float& number) {
    number = float(json.AsNumber());
}
void ReadNumber(const Json& json, int& number) {
    // The range is checked before the narrowing, so 3000000000 throws instead of becoming a
    // negative number.
    number = std::in_range<int>(json.AsInteger()) ? int(json.AsInteger())
                                                  : throw std::out_of_range("The number is too large");
}

// As many numbers as there are places.
template <class... F>
void ReadNumbers(const Json& json, F&... numbers) {
    const Json::List& items = json.Items();
    // The count is checked first: this keeps the iterator below inside the list, and a list of the
    // wrong length leaves the target unchanged.
    if (items.size() != sizeof...(numbers))
        throw std::invalid_argument("There must be " + std::to_string(sizeof...(numbers)) + " numbers, not " +
                                    std::to_string(items.size()));
    auto item = items.begin();
    (ReadNumber(*item++, numbers), ...);
}

} // namespace

Json WriteValue(const Vector2& v) {
    return WriteNumbers(v.x, v.y);
}
Json WriteValue(const Vector3& v) {
    return WriteNumbers(v.x, v.y, v.z);
}
Json WriteValue(const Vector2Int& v) {
    return Json::List{v.x, v.y};
}
Json WriteValue(const Vector3Int& v) {
    return Json::List{v.x, v.y, v.z};
}
Json WriteValue(const Quaternion& q) {
    return WriteNumbers(q.x, q.y, q.z, q.w);
}
Json WriteValue(const Rect& r) {
    return WriteNumbers(r.x, r.y, r.width, r.height);
}

// One number stands for all directions.
void ReadValue(Vector2& v, const Json& json) {
    if (json.IsNumber())
        v.x = v.y = float(json.AsNumber());
    else
        ReadNumbers(json, v.x, v.y);
}
void ReadValue(Vector3& v, const Json& json) {
    if (json.IsNumber())
        v.x = v.y = v.z = float(json.AsNumber());
    else
        ReadNumbers(json, v.x, v.y, v.z);
}
void ReadValue(Vector2Int& v, const Json& json) {
    ReadNumbers(json, v.x, v.y);
}
void ReadValue(Vector3Int& v, const Json& json) {
    ReadNumbers(json, v.x, v.y, v.z);
}
// People write three angles in degrees.
void ReadValue(Quaternion& q, const Json& json) {
    // Lengths other than three go to ReadNumbers, which accepts four and refuses the rest: [0, 90,
    // 0] is a turn, [0, 0, 0, 1] the stored form.
    if (json.Items().size() != 3)
        return ReadNumbers(json, q.x, q.y, q.z, q.w);
    Vector3 degrees;
    ReadValue(degrees, json);
    q = Quaternion::Turn(degrees);
}
void ReadValue(Rect& r, const Json& json) {
    ReadNumbers(json, r.x, r.y, r.width, r.height);
}

// "F08262" or "F08262CC"; a colour that lies between those steps is written as four numbers.
Json WriteValue(const Color& c) {
    std::string text;
    for (const float part : {c.r, c.g, c.b, c.a}) {
        constexpr char Digits[] = "0123456789ABCDEF";
        // For 0.5 this is 127.5, rounded to step 128, which gives the digits 8 and 0.
        const int step = int(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
        text += Digits[step >> 4];
        text += Digits[step & 15];
    }
    if (c.a == 1)
        text.resize(6);
    Color read;
    // The text is used only if it reads back equal to c; where clamping or rounding has changed a
    // part, the four numbers keep it.
    return Color::TryParse(text, read) && read == c ? Json(text) : WriteNumbers(c.r, c.g, c.b, c.a);
}
void ReadValue(Color& c, const Json& json) {
    if (json.IsList())
        return ReadNumbers(json, c.r, c.g, c.b, c.a);
    if (!Color::TryParse(json.AsText(), c))
        throw std::invalid_argument("'" + json.AsText() + "' is no colour such as F08262");
}

} // namespace Engine
