#include "engine/canvas/Stamp.h"

#include "engine/runtime/Geometry.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Stamp Stamp::Squared() const {
    int x0 = width, y0 = height, x1 = 0, y1 = 0;
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (At(x, y).a) {
                x0 = std::min(x0, x), x1 = std::max(x1, x + 1);
                y0 = std::min(y0, y), y1 = std::max(y1, y + 1);
            }
    if (x0 >= x1)
        return {};
    const int side = std::max(x1 - x0, y1 - y0);
    const int dx = (side - (x1 - x0)) / 2, dy = (side - (y1 - y0)) / 2;
    Stamp square(side, side);
    for (int y = y0; y < y1; y++)
        for (int x = x0; x < x1; x++)
            square.At(x - x0 + dx, y - y0 + dy) = At(x, y);
    return square;
}

namespace {

// Red, green, blue and opacity at once.
using Light = float __attribute__((vector_size(16)));

struct Weights {
    size_t first;
    std::vector<float> parts;
};

// Windowed sinc over two lobes: each new pixel gathers the old ones it covers.
std::vector<Weights> Lanczos(int from, int to) {
    const float step = float(from) / float(to), scale = std::max(step, 1.0f), reach = 2 * scale;
    const auto lobe = [](float x) {
        const float p = Pi * x;
        return std::abs(x) < 1e-4f ? 1 : std::abs(x) >= 2 ? 0 : 2 * std::sin(p) * std::sin(p / 2) / (p * p);
    };
    std::vector<Weights> all(size_t(to), Weights{});
    for (int i = 0; i < to; i++) {
        const float center = (float(i) + 0.5f) * step;
        const int first = int(std::floor(center - reach)), last = int(std::ceil(center + reach));
        Weights& w = all[size_t(i)];
        w.first = size_t(std::max(first, 0));
        float sum = 0;
        for (int k = first; k <= last; k++) {
            const float part = lobe((float(k) + 0.5f - center) / scale);
            sum += part;
            if (k >= 0 && k < from) // beyond the edge there is nothing
                w.parts.push_back(part);
        }
        for (float& part : w.parts)
            part /= sum;
    }
    return all;
}

} // namespace

Stamp Stamp::Resized(int newWidth, int newHeight) const {
    if (IsEmpty() || newWidth <= 0 || newHeight <= 0)
        return {};
    std::vector<Light> lights;
    lights.reserve(pixels.size());
    for (const Pixel& p : pixels)
        lights.push_back(Light{float(p.r), float(p.g), float(p.b), float(p.a)});
    const auto columns = Lanczos(width, newWidth), rows = Lanczos(height, newHeight);
    std::vector<Light> row(static_cast<size_t>(width));
    Stamp result(newWidth, newHeight);
    for (int y = 0; y < newHeight; y++) {
        std::ranges::fill(row, Light{});
        const Light* from = &lights[rows[size_t(y)].first * row.size()];
        for (const float part : rows[size_t(y)].parts)
            for (Light& light : row)
                light += part * *from++;
        for (int x = 0; x < newWidth; x++) {
            Light sum{};
            const Light* next = &row[columns[size_t(x)].first];
            for (const float part : columns[size_t(x)].parts)
                sum += part * *next++;
            // Sharpening overshoots at edges; no colour may be brighter than its opacity.
            const float a = std::clamp(sum[3], 0.0f, 255.0f);
            const auto byte = [&](float value) { return uint8_t(std::clamp(value, 0.0f, a) + 0.5f); };
            result.At(x, y) = {byte(sum[0]), byte(sum[1]), byte(sum[2]), byte(a)};
        }
    }
    return result;
}

Stamp Stamp::Grown(float radius) const {
    const int reach = int(std::ceil(radius));
    Stamp result(width + 2 * reach, height + 2 * reach);
    result.left = left - reach, result.top = top - reach;
    struct Part {
        int x, y;
        float inside;
    };
    std::vector<Part> brush;
    for (int y = 0; y <= 2 * reach; y++)
        for (int x = 0; x <= 2 * reach; x++)
            if (const float inside = radius + 1 - std::hypot(float(x - reach), float(y - reach)); inside > 0)
                brush.push_back({x, y, std::min(inside, 1.0f)});
    const auto grow = [&](int x, int y, uint8_t value) {
        Pixel& p = result.At(x, y);
        if (value > p.a)
            p = {value, value, value, value};
    };
    // Where all neighbours are as opaque, they reach further.
    const auto isInner = [&](int x, int y) {
        if (x < 1 || y < 1 || x > width - 2 || y > height - 2)
            return false;
        const Pixel* const above = &pixels[size_t(y - 1) * size_t(width) + size_t(x - 1)];
        const Pixel *const beside = above + width, *const below = beside + width;
        const uint8_t a = beside[1].a;
        return above[0].a >= a && above[1].a >= a && above[2].a >= a && beside[0].a >= a && beside[2].a >= a &&
               below[0].a >= a && below[1].a >= a && below[2].a >= a;
    };
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            const uint8_t a = At(x, y).a;
            if (isInner(x, y))
                grow(x + reach, y + reach, a);
            else
                for (const Part& part : brush)
                    grow(x + part.x, y + part.y, uint8_t(part.inside * a + 0.5f));
        }
    return result;
}

} // namespace Engine
