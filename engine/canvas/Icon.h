// An icon by its name, as large as its rectangle allows.
#pragma once

#include "engine/canvas/Graphic.h"

#include <string>

namespace Engine {

class Icon : public Graphic {
public:
    const std::string& GetName() const { return name; }
    void SetName(const std::string& newName);
    // A ring around it like that of a sticker; 0 is none.
    void SetRing(float width, const Color& newColor);

    float Wants(Axis axis, Vector2 size) override;
    bool IsCrisp() const override { return true; }

    static void Describe(Description<Icon>& d);

protected:
    void Draw(Mesh& mesh, Vector2 size, float pixels) override;

private:
    std::string name;
    float ring = 0;
    Color ringColor;
};

} // namespace Engine
