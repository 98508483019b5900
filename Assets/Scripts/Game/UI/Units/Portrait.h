// The faces of units are drawn by templates, all of one size.
#pragma once

namespace Engine {
class Rectangle;
class Template;
} // namespace Engine
namespace Game::Data {
class SkinInfo;
}

namespace Game::UI {

// Puts the portrait into a row that wants to be as large as it is to be seen, in place of the one before. Whoever wears
// something new is drawn in it.
void ShowPortrait(const Engine::Template& portrait, Engine::Rectangle& place, const Data::SkinInfo* worn = nullptr);

} // namespace Game::UI
