// What an object of the interface shows: the base of shapes, texts and icons, and of effects that change their meshes.
#pragma once

#include "engine/canvas/Rectangle.h"

#include <optional>

namespace Engine {

// Changes the vertices of the graphics on the same object whenever their meshes are made anew.
class MeshEffect : public InterfaceComponent {
public:
    // Positions are in units from the upper left corner of a rectangle of that size; `graphic` is whose mesh it is.
    virtual void Change(Mesh& mesh, Vector2 size, const class Graphic& graphic) = 0;
    static void Describe(Description<MeshEffect>& d);

protected:
    void OnEnable() override { Redraw(); }
    void OnDisable() override { Redraw(); }
    // Call it when something of the effect has changed.
    void Redraw();
};

class Graphic : public InterfaceComponent {
public:
    // What the colours of shapes and icons are multiplied by; of a text, its own colour.
    Color GetColor() const { return color.value_or(UsualColor()); }
    void SetColor(const Color& newColor);
    float GetAlpha() const { return GetColor().a; }
    void SetAlpha(float alpha);
    // How far its colours have faded to grey, from 0 to 1.
    float grey = 0;
    // Whether a finger that lands on it touches it. What doesn't take touches lets them through.
    bool takesTouches = true;

    // The room that its content wants along one axis; the width is settled before the height is asked for.
    virtual float Wants(Axis axis, Vector2 size);

    // Makes the mesh anew before the next picture.
    void Redraw() { drawn = {}; }
    // Its quads in units of its rectangle, `pixels` to a unit.
    const Mesh& GetMesh(Vector2 size, float pixels);
    // Whether it looks best with its corner on a whole pixel.
    virtual bool IsCrisp() const { return false; }
    // The next one on the same object, while the interface goes through them.
    Graphic* next = nullptr;

    void Join(Element& element) override;
    static void Describe(Description<Graphic>& d);

protected:
    virtual void Draw(Mesh& mesh, Vector2 size, float pixels) = 0;
    virtual Color UsualColor() const { return {}; }

private:
    std::optional<Color> color;
    Mesh mesh;
    // What the mesh was made for.
    struct Drawn {
        Vector2 size{-1, -1};
        float pixels = 0;
        Padding padding;
        Alignment horizontal{}, vertical{};
        uint32_t atlasGeneration = 0;

        bool operator==(const Drawn&) const = default;
    };
    Drawn drawn;
};

} // namespace Engine
