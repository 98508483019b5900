// The lower-case keys that give an object of a file its place and looks on the interface:
//
//     at      "top-left 12 76 300 76": a corner, an edge or the center; how far inwards; width and height, 0 for those
//             of the content. "fill l t r b". "wide-top l r y h", "wide-center", "wide-bottom": as wide as the parent
//     turn    degrees, clockwise
//     size    [width, height] in a row, column or grid; -1 for that of the content
//     flex    its share of the room that a row or column has left
//     part    how much of its parent's width it covers, from 0 to 1: the filled part of a bar
//     row     puts the children side by side with that gap; "column": below each other
//     grid    "columns width height gap": puts them in cells; 0 columns for as many as fit
//     align   how the children of a row or column stand across: "start", "center", "end", "stretch"
//     put     "left top": where the text or the children stand
//     pad     "left top right bottom": the room that they leave at the edges
//     clip    true: hides what sticks out
//     box     a box of the style, or a list of layers
//     icon    the name of an icon; "ring": "3 white" around it
//     text    what is written; "font": a kind of text of the style; "fit": the smallest size; "wrap": in lines
//
// What they make are components, so that further fields can follow: {"text": "Hi", "Text": {"visibleCharacters": 1}}.
#pragma once

namespace Engine {

// Makes the keys and all components of the interface known to object files. Call it once when the program starts.
void RegisterInterface();

} // namespace Engine
