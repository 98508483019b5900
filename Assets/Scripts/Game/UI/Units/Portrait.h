// The faces of units are drawn by templates, all of one size.
#pragma once

namespace Engine {
class Rectangle;
class Template;
} // namespace Engine

namespace Game::UI {

// Puts the portrait into a row that wants to be as large as it is to be seen.
void ShowPortrait(const Engine::Template& portrait, Engine::Rectangle& place);

} // namespace Game::UI
