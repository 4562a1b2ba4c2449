// What a line that the player writes may hold, for InputField::check: no space in front, no line breaks, and nothing
// that the game has no letters for.
#pragma once

#include <string>

namespace game {

// The character itself, or 0 for one that is refused at this place.
char32_t FilterCharacter(const std::string& text, int index, char32_t character);
// Only digits: player ids. They may be pasted with hyphens.
char32_t FilterDigit(const std::string& text, int index, char32_t character);

}  // namespace game
