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

struct Weights {
    int first;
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
        Weights& w = all[size_t(i)];
        w.first = int(std::floor(center - reach));
        float sum = 0;
        for (int k = w.first; k <= int(std::ceil(center + reach)); k++)
            sum += w.parts.emplace_back(lobe((float(k) + 0.5f - center) / scale));
        for (float& part : w.parts)
            part /= sum;
    }
    return all;
}

} // namespace

Stamp Stamp::Resized(int newWidth, int newHeight) const {
    if (IsEmpty() || newWidth <= 0 || newHeight <= 0)
        return {};
    const auto columns = Lanczos(width, newWidth), rows = Lanczos(height, newHeight);
    std::vector<float> middle(size_t(newWidth) * size_t(height) * 4);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < newWidth; x++) {
            float* to = &middle[(size_t(y) * size_t(newWidth) + size_t(x)) * 4];
            int from = columns[size_t(x)].first;
            for (const float part : columns[size_t(x)].parts) {
                if (from >= 0 && from < width) { // beyond the edge there is nothing
                    const Pixel p = At(from, y);
                    to[0] += part * p.r, to[1] += part * p.g, to[2] += part * p.b, to[3] += part * p.a;
                }
                from++;
            }
        }
    Stamp result(newWidth, newHeight);
    for (int y = 0; y < newHeight; y++)
        for (int x = 0; x < newWidth; x++) {
            float sum[4]{};
            int from = rows[size_t(y)].first;
            for (const float part : rows[size_t(y)].parts) {
                if (from >= 0 && from < height) {
                    const float* p = &middle[(size_t(from) * size_t(newWidth) + size_t(x)) * 4];
                    for (int c = 0; c < 4; c++)
                        sum[c] += part * p[c];
                }
                from++;
            }
            // Sharpening overshoots at edges; no colour may be brighter than its opacity.
            const float a = std::clamp(sum[3], 0.0f, 255.0f);
            const auto byte = [&](float value) { return uint8_t(std::lround(std::clamp(value, 0.0f, a))); };
            result.At(x, y) = {byte(sum[0]), byte(sum[1]), byte(sum[2]), byte(a)};
        }
    return result;
}

Stamp Stamp::Grown(float radius) const {
    const int reach = int(std::ceil(radius));
    Stamp result(width + 2 * reach, height + 2 * reach);
    result.left = left - reach, result.top = top - reach;
    for (int dy = -reach; dy <= reach; dy++)
        for (int dx = -reach; dx <= reach; dx++) {
            const float inside = std::clamp(radius + 1 - std::hypot(float(dx), float(dy)), 0.0f, 1.0f);
            if (inside <= 0)
                continue;
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++) {
                    const auto value = uint8_t(std::lround(inside * At(x, y).a));
                    Pixel& p = result.At(x + dx + reach, y + dy + reach);
                    if (value > p.a)
                        p = {value, value, value, value};
                }
        }
    return result;
}

} // namespace Engine
