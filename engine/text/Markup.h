// Splits a text into characters and what its tags say about them.
#pragma once

#include "engine/text/TextLayout.h"

namespace engine {

struct CharacterStyle {
    Color color;
    float size = 0;
    int weight = 400;
    float spacing = 0;  // after each character
    float raise = 0;    // above the line's foot
    int hang = -1;      // the character below which later lines begin; -1: at the left
    TextAlign align = TextAlign::Left;
    bool isItalic = false, isUnderlined = false, isStruck = false;
    float stroke = 0.3f;  // its height, in parts of the size
    int group = 0;  // characters of one group are not parted by a line break; 0: none
    bool operator==(const CharacterStyle&) const = default;
};

struct MarkupText {
    struct Character {
        char32_t code;
        uint32_t source;   // its byte in the text
        uint32_t style;    // its place in `styles`
        float before = 0;  // room from <space>
        int icon = -1;     // its place in `icons`
        bool hasRuby = false;
    };
    // Small letters above others: a reading aid over several, or a mark over each that is stressed.
    struct Ruby {
        std::string text;
        uint32_t first, end;
        bool isMark = false;  // never moves letters apart
    };
    std::vector<Character> characters;
    std::vector<CharacterStyle> styles;
    std::vector<std::string> icons;
    std::vector<Ruby> rubies;

    // Reuses the memory of the last text.
    void Parse(std::string_view text, const TextStyle& style);
};

// For texts that read tags: those in this one have no effect there.
std::string AsPlainText(std::string_view written);

// The next character of a UTF-8 text; damaged bytes read as U+FFFD.
char32_t NextCharacter(std::string_view text, size_t& at);

}  // namespace engine
