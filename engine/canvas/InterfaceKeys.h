// The lower-case keys that give an object of a file its place and looks on the interface:
//
//     at       "top-left 12 76 300 76": a corner, an edge or the center, how far inwards, width and height (0: that of
//              the content); "fill l t r b"; "wide-top l r y h", "wide-center" and "wide-bottom": as wide as the parent
//     turn     degrees, clockwise
//     size     [width, height] within a row, column or grid; -1: that of the content
//     flex     its share of the room that a row or column has left
//     part     how much of its parent's width it covers, from 0 to 1: the filled part of a bar
//     box      a box of the style, or a list of layers         icon, ring   an icon, and "3 white" around it
//     text     a text; font: a kind of text of the style; fit: how small it may get; wrap: whether it has lines
//     row, column   the gap between the children               grid         "columns width height gap"
//     put      "left top": where text and children stand       align        "start", "center", "end" or "stretch"
//     across pad      "left top right bottom": room inside the edges   clip         hides what sticks out
#pragma once

namespace Engine {

// Makes the keys and all components of the interface known to object files. Call it once when the program starts.
void RegisterInterface();

} // namespace Engine
