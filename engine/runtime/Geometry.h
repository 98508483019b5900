// Vectors, rotations, rectangles and colours: the small values that scenes, screens and pictures are made of.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string_view>

namespace Engine {

inline constexpr float Pi = 3.14159265358979f;
// Degrees times this are radians; radians divided by it are degrees.
inline constexpr float Radians = Pi / 180;

struct Vector2 {
    float x = 0, y = 0;

    constexpr Vector2 operator+(Vector2 b) const { return {x + b.x, y + b.y}; }
    constexpr Vector2 operator-(Vector2 b) const { return {x - b.x, y - b.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    // Component by component, not a dot product; that is Dot.
    constexpr Vector2 operator*(Vector2 b) const { return {x * b.x, y * b.y}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    constexpr Vector2& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vector2&) const = default;

    float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3 operator+(Vector3 b) const { return {x + b.x, y + b.y, z + b.z}; }
    constexpr Vector3 operator-(Vector3 b) const { return {x - b.x, y - b.y, z - b.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator*(Vector3 b) const { return {x * b.x, y * b.y, z * b.z}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    constexpr Vector3& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vector3&) const = default;

    // hypot doesn't overflow where the squares of large components would.
    float Length() const { return std::hypot(x, y, z); }
    // The same direction with length 1; a vector without length stays as it is.
    Vector3 Normalized() const {
        const float length = Length();
        return length > 0 ? *this / length : *this;
    }
};

// Places in a grid.
struct Vector2Int {
    int x = 0, y = 0;

    constexpr Vector2Int operator+(Vector2Int b) const { return {x + b.x, y + b.y}; }
    constexpr Vector2Int operator-(Vector2Int b) const { return {x - b.x, y - b.y}; }
    // Implicit, so grid places can be used wherever a Vector2 is wanted. Beyond 2^24 a float no
    // longer holds each whole number.
    constexpr operator Vector2() const { return {float(x), float(y)}; }
    // Orders by x, then y, which lets places be keys of sorted containers.
    constexpr auto operator<=>(const Vector2Int&) const = default;
};

struct Vector3Int {
    int x = 0, y = 0, z = 0;

    constexpr Vector3Int operator+(Vector3Int b) const { return {x + b.x, y + b.y, z + b.z}; }
    constexpr Vector3Int operator-(Vector3Int b) const { return {x - b.x, y - b.y, z - b.z}; }
    constexpr operator Vector3() const { return {float(x), float(y), float(z)}; }
    constexpr auto operator<=>(const Vector3Int&) const = default;
};

constexpr float Dot(Vector2 a, Vector2 b) {
    return a.x * b.x + a.y * b.y;
}
constexpr float Dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
// At right angles to both, and dependent on their order: x cross y is +z, y cross x is -z.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// Between a (t = 0) and b (t = 1), beyond them too.
template <class T>
constexpr T Mix(T a, T b, float t) {
    // Mix(2.0f, 10.0f, 0.25f) is 2 + 8 * 0.25 = 4. t isn't clamped.
    return a + (b - a) * t;
}

// A rotation. Angles are in degrees and turn about Y first, then X, then Z; the front of everything is +z.
struct Quaternion {
    // The default is no turn. Rotating, Inverse, Angles and Mix count on a length of 1.
    float x = 0, y = 0, z = 0, w = 1;

    static Quaternion About(Vector3 axis, float degrees) {
        // A quaternion holds half the angle: 90 degrees about Y are (0, 0.707, 0, 0.707). The axis
        // may have any length except 0.
        const float half = degrees * Radians / 2;
        const Vector3 v = axis.Normalized() * std::sin(half);
        return {v.x, v.y, v.z, std::cos(half)};
    }
    static Quaternion Turn(Vector3 degrees) {
        // In a product the right factor acts on the vector first. Seen from fixed axes this turns
        // about Z, X and Y; seen from axes that turn along, it is Y, X and Z.
        return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
    }
    constexpr Quaternion operator*(const Quaternion& b) const {
        return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y - x * b.z + y * b.w + z * b.x,
                w * b.z + x * b.y - y * b.x + z * b.w, w * b.w - x * b.x - y * b.y - z * b.z};
    }
    constexpr Vector3 operator*(Vector3 v) const {
        const Vector3 u{x, y, z};
        // The same as q * v * inverse of q, with fewer multiplications. A turn of 90 degrees about
        // Y takes the front (0, 0, 1) to (1, 0, 0).
        return v + (Cross(u, v) * w + Cross(u, Cross(u, v))) * 2;
    }
    // Holds just for length 1, since nothing is divided by the length.
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    // Compares the numbers, not the rotations: q and -q turn alike but aren't equal.
    constexpr bool operator==(const Quaternion&) const = default;

    // The angles that Turn makes this rotation from.
    Vector3 Angles() const {
        // Rounding can push the sine slightly beyond 1, where asin would give NaN.
        const float sine = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
        // Looking straight up or down, Y and Z turn about the same line and can't be told apart,
        // so Y gets the whole turn: Turn({90, 30, 10}) comes back as about {90, 20, 0}, which is
        // the same rotation.
        if (std::abs(sine) > 0.99999f)
            return {std::asin(sine) / Radians, 2 * std::atan2(y, w) / Radians, 0};
        return {std::asin(sine) / Radians, std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) / Radians,
                std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) / Radians};
    }
};

// The shortest way from one rotation to another.
inline Quaternion Mix(const Quaternion& a, const Quaternion& b, float t) {
    const float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    // The angle is half the turn between the two. The sign of the cosine is dropped because b and
    // -b are the same rotation; to takes the nearer one by its sign.
    const float angle = std::acos(std::min(std::abs(cosine), 1.0f));
    // Near 0 the division by the sine would fail, and plain weights are as good there. Otherwise,
    // halfway to a turn of 90 degrees both weights are 0.3827 / 0.7071 = 0.541, which gives a turn
    // of 45 degrees.
    const bool isClose = angle < 1e-3f;
    const float from = isClose ? 1 - t : std::sin((1 - t) * angle) / std::sin(angle);
    const float to = (isClose ? t : std::sin(t * angle) / std::sin(angle)) * (cosine < 0 ? -1 : 1);
    return {a.x * from + b.x * to, a.y * from + b.y * to, a.z * from + b.z * to, a.w * from + b.w * to};
}

// A rectangle by its corner with the smallest coordinates. On screens x runs right and y runs down.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr Vector2 Size() const { return {width, height}; }
    // The far edges don't belong to it, so a point on the border between two neighbours is in just
    // one of them. Without a size it contains nothing.
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    // Rectangles that merely touch don't overlap.
    constexpr bool Overlaps(const Rect& b) const {
        return b.x < x + width && x < b.x + b.width && b.y < y + height && y < b.y + b.height;
    }
    // The smallest one around both.
    constexpr Rect Joined(const Rect& b) const {
        // The bottom here is the smaller y, which is the upper edge on screens. An empty rectangle
        // still counts as a place: {0, 0, 0, 0} joined with {5, 5, 2, 2} is {0, 0, 7, 7}.
        const float left = std::min(x, b.x), bottom = std::min(y, b.y);
        return {left, bottom, std::max(x + width, b.x + b.width) - left, std::max(y + height, b.y + b.height) - bottom};
    }
    constexpr bool operator==(const Rect&) const = default;
};

// A box along the axes, by its middle and half its size.
struct Bounds {
    Vector3 center, extents;

    // From (0, 0, 0) to (4, 2, 2) the center is (2, 1, 1) and so are the extents. With low above
    // high the extents turn negative.
    static constexpr Bounds Between(Vector3 low, Vector3 high) { return {(low + high) / 2, (high - low) / 2}; }
    constexpr Vector3 Low() const { return center - extents; }
    constexpr Vector3 High() const { return center + extents; }
    // The smallest box around both.
    constexpr Bounds Joined(const Bounds& b) const {
        const Vector3 low = Low(), high = High(), bLow = b.Low(), bHigh = b.High();
        return Between({std::min(low.x, bLow.x), std::min(low.y, bLow.y), std::min(low.z, bLow.z)},
                       {std::max(high.x, bHigh.x), std::max(high.y, bHigh.y), std::max(high.z, bHigh.z)});
    }
    constexpr bool operator==(const Bounds&) const = default;
};

// Red, green, blue and opacity from 0 to 1, as written in files: "F08262" or "F08262CC", with or without "#".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    // False, and no colour, when the text isn't one.
    static bool TryParse(std::string_view text, Color& color) {
        if (text.starts_with('#'))
            text.remove_prefix(1);
        if (text.size() != 6 && text.size() != 8)
            return false;
        uint32_t value = 0;
        for (const char c : text) {
            const int digit = c >= '0' && c <= '9'                 ? c - '0'
                              : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10
                                                                   : -1;
            if (digit < 0)
                return false;
            // Four bits a digit, the first ones ending up highest; eight digits just fill the 32
            // bits.
            value = value << 4 | uint32_t(digit);
        }
        // Six digits mean full opacity: F08262 becomes F08262FF, and its red is 240 / 255 = 0.94.
        if (text.size() == 6)
            value = value << 8 | 0xFF;
        const auto part = [&](int shift) { return float(value >> shift & 0xFF) / 255; };
        // Written at the very end, so the caller's colour keeps its value when the text is
        // refused.
        color = {part(24), part(16), part(8), part(0)};
        return true;
    }
    // Scales the opacity too; Faded leaves the other three alone. The operators don't clamp, so
    // results can leave the range from 0 to 1.
    constexpr Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    constexpr Color operator*(const Color& c) const { return {r * c.r, g * c.g, b * c.b, a * c.a}; }
    constexpr Color operator+(const Color& c) const { return {r + c.r, g + c.g, b + c.b, a + c.a}; }
    constexpr Color operator-(const Color& c) const { return {r - c.r, g - c.g, b - c.b, a - c.a}; }
    constexpr Color Faded(float alpha) const { return {r, g, b, a * alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

} // namespace Engine
