#include "engine/render/Squares.h"

#include "engine/render/SceneMesh.h"

#include <cmath>

namespace Engine {

Squares::Squares() {
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, places);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, nullptr);
}

void Squares::Clear(const CameraView& newView) {
    view = newView;
    columns = (int(view.size.x) + Size - 1) / Size;
    rows = (int(view.size.y) + Size - 1) / Size;
    touched.assign(size_t(columns) * size_t(rows), 0);
}

void Squares::Add(const Outline& outline, float margin) {
    const float perMeter = view.PixelsPerMeter() / Size, around = margin / Size;
    const Vector2 corner = Across(view.center) * perMeter - view.size / (2 * Size);
    const Rect area = outline.Area();
    const auto number = [](float at, int end) { return int(std::clamp(std::floor(at), -1.0f, float(end))); };
    const int last = std::min(number(area.Max().y * perMeter - corner.y + around, rows), rows - 1);
    for (int row = std::max(number(area.y * perMeter - corner.y - around, rows), 0); row <= last; ++row) {
        const float low = (float(row) + corner.y - around) / perMeter;
        const auto [left, right] = outline.Between(low, low + (1 + 2 * around) / perMeter);
        const int end = std::min(number(right * perMeter - corner.x + around, columns), columns - 1);
        for (int column = std::max(number(left * perMeter - corner.x - around, columns), 0); column <= end; ++column)
            touched[size_t(row * columns + column)] = 1;
    }
}

// Points are squares. Their middle must lie within the picture.
void Squares::Draw() const {
    std::vector<Vector2> middles;
    constexpr float Half = Size / 2;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            if (touched[size_t(row * columns + column)]) {
                const Vector2 middle{std::min(float(column * Size) + Half, view.size.x - Half),
                                     std::min(float(row * Size) + Half, view.size.y - Half)};
                middles.push_back({2 * middle.x / view.size.x - 1, 2 * middle.y / view.size.y - 1});
            }
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, places);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(middles.size() * sizeof(Vector2)), middles.data(), GL_STREAM_DRAW);
    glDrawArrays(GL_POINTS, 0, GLsizei(middles.size()));
}

} // namespace Engine
