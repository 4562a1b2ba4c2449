#include "game/rules/InputTextFilter.h"

#include "engine/text/Font.h"
#include "game/Game.h"

namespace game {

char32_t FilterCharacter(const std::string&, int index, char32_t character) {
    const bool isSpace = character == U' ' || character == U'\t' || character == U'\u00A0' || character == U'\u3000';
    if (isSpace) return index == 0 || character == U'\t' ? 0 : character;
    const bool isControl = character < U' ' || character == U'\x7F';
    return !isControl && Font::Get("Mplus1").HasGlyph(character) ? character : 0;
}

char32_t FilterDigit(const std::string&, int, char32_t character) {
    return character >= U'0' && character <= U'9' ? character : 0;
}

}  // namespace game
