// A value between two others, shown as a bar. Where it can be used, a finger sets it.
#pragma once

#include "engine/canvas/Selectable.h"

namespace Engine {

class Slider : public Selectable {
public:
    Slider() : Selectable(PointerKind::Press | PointerKind::Drag | PointerKind::Hover) {}

    // With the new value, whenever it has changed.
    Event<float> OnValueChanged;

    float GetValue() const { return value; }
    void SetValue(float newValue);
    // Without telling anybody.
    void SetValueSilently(float newValue);
    // The value as a part of the way from the minimum to the maximum.
    float GetNormalized() const;
    void SetNormalized(float part) { SetValue(minimum + (maximum - minimum) * part); }
    float Maximum() const { return maximum; }
    // The value moves into the new range.
    void SetRange(float newMinimum, float newMaximum);
    // Only whole numbers.
    bool isWhole = false;

    void OnPointerDown(const Touch& event) override;
    void OnDrag(const Touch& event) override;
    static void Describe(Description<Slider>& d);

protected:
    void OnEnable() override;

private:
    void Show();
    void Follow(const Touch& event);

    float minimum = 0, maximum = 1, value = 0;
    Ref<Rectangle> fill;   // reaches as far as the value
    Ref<Rectangle> handle; // stands at the value
};

} // namespace Engine
