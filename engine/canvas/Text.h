// A text on the interface, with tags as RichText reads them. Its looks come from one of the style's kinds of text, its
// place within the rectangle from the rectangle's padding and alignment.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/RichText.h"

#include <span>
#include <string>

namespace Engine {

class Text : public Graphic {
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string newText);
    // The text as one reads it, without tags.
    const std::string& PlainText();

    const std::string& GetStyle() const { return style; }
    void SetStyle(const std::string& name);
    // In place of the style's; 0 is the style's.
    void SetFontSize(float size);
    // A text that has no room gets smaller down to that size, then ends in an ellipsis; 0 lets it stick out.
    void SetSmallestSize(float size);
    void SetWraps(bool newWraps);
    // How many characters are typed out so far; below 0 all of them. Icons count as one.
    void SetVisibleCharacters(int count);
    int Characters();

    // Keeps what a player types within the rectangle: tears long words, and leaves out lines that have no room, but
    // never the one with the cursor.
    void KeepInside();
    // Selects from one place to the other, where the cursor is, or shows the cursor when both are one. Places are
    // bytes of the plain text; below 0 is none.
    void Mark(int from, int to);
    // The place next to a point of the rectangle.
    int PlaceAt(Vector2 point);

    // The room that the text takes when its lines may be that wide.
    Vector2 PreferredSize(float width = RichText::Endless);

    float Wants(Axis axis, Vector2 size) override;
    bool IsCrisp() const override { return true; }

    static void Describe(Description<Text>& d);

protected:
    void Draw(Mesh& mesh, Vector2 size, float pixels) override;
    Color UsualColor() const override { return Kind().color; }

private:
    void Changed();
    const TextStyle& Kind() const;
    void Read();
    float SetInto(Vector2 room);
    void FollowCursor(size_t room);
    // The upper left corner of a line, once they are set.
    Vector2 CornerOf(const RichText::Line& line, float em, Vector2 size) const;
    void DrawMark(Mesh& mesh, const RichText::Line& line, const Rect& area, float pixels) const;
    float FontSize() const { return fontSize > 0 ? fontSize : Kind().size; }

    std::string text, style;
    float fontSize = 0, smallestSize = 0;
    bool wraps = false;
    int visible = -1;
    int markFrom = -1, markTo = -1;
    bool staysInside = false;

    RichText rich;
    std::span<const RichText::Line> seen; // its lines that have room, once they are set
    size_t firstSeen = 0;
    bool isRead = false;
    float measuredWidth = -1; // of the lines that `measured` is the size of
    Vector2 measured;
};

// Writes on a label that a template may leave out.
inline void Say(const Ref<Text>& label, std::string text) {
    if (label)
        label->SetText(std::move(text));
}

} // namespace Engine
