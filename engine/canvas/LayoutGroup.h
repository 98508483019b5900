// Groups place the rectangles below them: in a row, a column or a grid. Free children (Rectangle::isFree) and inactive
// ones are left out. Padding and alignment are those of the group's own rectangle.
#pragma once

#include "engine/canvas/Rectangle.h"

#include <span>

namespace Engine {

class LayoutGroup : public InterfaceComponent {
public:
    // A child of the group, and how long it wants to be along the axis in question.
    struct Child {
        Rectangle* rectangle;
        float wants;
    };
    // How long the group has to be along the axis for its children to fit.
    virtual float Wants(Axis axis, Vector2 size, std::span<const Child> children) const = 0;
    // Places the children along the axis. Widths are settled before heights.
    virtual void Arrange(Axis axis, Vector2 size, std::span<const Child> children) = 0;

    void Join(Element& element) override;
    static void Describe(Description<LayoutGroup>& d);
};

// One after the other, to the right or downwards.
class Row : public LayoutGroup {
public:
    bool isColumn = false;
    float gap = 0;
    bool stretches = false; // every child is as long as the group across the way
    float widest = 0;       // as far as the children may widen it; 0: no limit

    float Wants(Axis axis, Vector2 size, std::span<const Child> children) const override;
    void Arrange(Axis axis, Vector2 size, std::span<const Child> children) override;

    static void Describe(Description<Row>& d);
};

// Cells of one size, line by line.
class Grid : public LayoutGroup {
public:
    Vector2 cell{100, 100}, gap;
    int columns = 0; // 0: as many as fit

    float Wants(Axis axis, Vector2 size, std::span<const Child> children) const override;
    void Arrange(Axis axis, Vector2 size, std::span<const Child> children) override;

    static void Describe(Description<Grid>& d);

private:
    int Columns(float width) const;
};

} // namespace Engine
