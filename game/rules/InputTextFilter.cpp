#include "game/rules/InputTextFilter.h"

#include "engine/text/Font.h"
#include "game/Game.h"

namespace game {

char32_t FilterCharacter(const std::string&, int index, char32_t character) {
    const bool isSpace = character == U' ' || character == U'\t' || character == U'\u00A0' || character == U'\u3000';
    if (isSpace) return index == 0 || character == U'\t' ? 0 : character;
    const bool isControl = character < U' ' || character == U'\x7F';
    // Greek and Russian are written by the font that stands in. Hebrew and what follows would run the wrong way.
    const Font& font = Font::Get("Mplus1");
    const bool isWritten = (character < U'\u0590' ? font.For(character) : font).HasGlyph(character);
    return !isControl && isWritten ? character : 0;
}

char32_t FilterDigit(const std::string&, int, char32_t character) {
    return character >= U'0' && character <= U'9' ? character : 0;
}

}  // namespace game
