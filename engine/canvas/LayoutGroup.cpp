/*
 * Works out how much room a group needs for its children and places them, one axis at a time.
 * Wants adds up what the children want, and Arrange shares out the size that the group was given
 * in the end. Widths come before heights, which the grid depends on: its number of lines follows
 * from its settled width.
 */
#include "engine/canvas/LayoutGroup.h"

#include "engine/canvas/Interface.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

float Before(const Padding& padding, Axis axis) {
    return axis == Axis::X ? padding.left : padding.top;
}
float Around(const Padding& padding, Axis axis) {
    return axis == Axis::X ? padding.left + padding.right : padding.top + padding.bottom;
}
Alignment On(const Rectangle& area, Axis axis) {
    return axis == Axis::X ? area.horizontal : area.vertical;
}

} // namespace

void LayoutGroup::Join(Element& element) {
    element.group = this;
}

float Row::Wants(Axis axis, Vector2, std::span<const Child> children) const {
    // Along its own direction a row adds lengths and gaps; across it the longest child counts.
    const bool isAlong = (axis == Axis::Y) == isColumn;
    float wants = 0;
    for (const Child& child : children)
        wants = isAlong ? wants + child.wants + gap : std::max(wants, child.wants);
    // The loop added a gap behind each child, and the last one has none. Children of 100 and 50
    // with a gap of 10 want 160; without children just the padding remains.
    if (isAlong && !children.empty())
        wants -= gap;
    wants += Around(Area().padding, axis);
    return widest > 0 && axis == Axis::X ? std::min(wants, widest) : wants;
}

void Row::Arrange(Axis axis, Vector2 size, std::span<const Child> children) {
    const float start = Before(Area().padding, axis), room = Along(size, axis) - Around(Area().padding, axis);
    if ((axis == Axis::Y) != isColumn) {
        for (const Child& child : children) {
            const float length = stretches ? room : child.wants;
            child.rectangle->Place(axis, start + Offset(On(Area(), axis), room - length), length);
        }
        return;
    }
    // The extra gap makes up for the one that the loop takes off behind the last child. With room
    // 300, gap 10 and two children of 100, 90 are left; shares of 1 and 2 make them 130 and 160
    // long.
    float left = room + gap, shares = 0;
    for (const Child& child : children) {
        left -= child.wants + gap;
        shares += child.rectangle->flexible;
    }
    // Children that want more than the room keep their lengths. When nothing grows, the alignment
    // places them as a whole; this test also prevents a division by zero shares.
    const bool grows = shares > 0 && left > 0;
    float at = start + (grows ? 0 : Offset(On(Area(), axis), left));
    for (const Child& child : children) {
        const float length = child.wants + (grows ? left * child.rectangle->flexible / shares : 0);
        child.rectangle->Place(axis, at, length);
        at += length + gap;
    }
}

int Grid::Columns(float width) const {
    if (columns > 0)
        return columns;
    // n cells have n - 1 gaps, so one more gap makes the division come out: room 320, cells of 100
    // and gaps of 10 give 330 / 110 = 3. The small addition keeps rounding errors from losing a
    // column that fits exactly, and a narrow grid still has one.
    const float room = width - Around(Area().padding, Axis::X) + gap.x;
    return std::max(1, int(room / (cell.x + gap.x) + 0.001f));
}

float Grid::Wants(Axis axis, Vector2 size, std::span<const Child> children) const {
    const int count = int(children.size());
    // Before its width is settled a grid without fixed columns would stand in one line.
    const int across = axis == Axis::Y || columns > 0 ? Columns(size.x) : std::max(1, count);
    // Lines are rounded up: 7 children in 3 columns need (7 + 2) / 3 = 3.
    const int cells = axis == Axis::X ? std::min(across, count) : (count + across - 1) / across;
    const float length = float(cells) * Along(cell, axis) + float(std::max(0, cells - 1)) * Along(gap, axis);
    return length + Around(Area().padding, axis);
}

void Grid::Arrange(Axis axis, Vector2 size, std::span<const Child> children) {
    const int across = Columns(size.x);
    const float room = Along(size, axis) - Around(Area().padding, axis);
    float start = Before(Area().padding, axis);
    if (axis == Axis::X) {
        // Counts the columns in use, so that two children in a grid of four are aligned as a pair.
        // Lines begin at the top padding whatever the vertical alignment is.
        const auto used = float(std::min(across, std::max(1, int(children.size()))));
        start += Offset(Area().horizontal, room - used * cell.x - (used - 1) * gap.x);
    }
    for (size_t i = 0; i < children.size(); i++) {
        const auto index = float(axis == Axis::X ? int(i) % across : int(i) / across);
        children[i].rectangle->Place(axis, start + index * (Along(cell, axis) + Along(gap, axis)), Along(cell, axis));
    }
}

void LayoutGroup::Describe(Description<LayoutGroup>& d) {
    d.Bases<InterfaceComponent>();
}

void Row::Describe(Description<Row>& d) {
    d.Bases<LayoutGroup>();
    d.Authored<&Row::isColumn, &Row::gap, &Row::stretches, &Row::widest>();
}

void Grid::Describe(Description<Grid>& d) {
    d.Bases<LayoutGroup>();
    d.Authored<&Grid::cell, &Grid::gap, &Grid::columns>();
}

} // namespace Engine
