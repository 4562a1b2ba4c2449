// Where a line of text may end, as a typesetter sees it: words and numbers stay whole, brackets stay with what they
// hold, and no line of Japanese begins with a full stop.
#pragma once

#include <string>

namespace engine {

struct LineBreakRules {
    std::u32string mayNotBegin =
        U",)]}"
        U"、〕〉》」』】〙〗〟’”｠»ゝゞーァィゥェォッャュョヮヵヶぁぃぅぇぉっゃゅょゎゕゖㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻ"
        U"ㇼㇽㇾㇿ々〻‐゠–〜～"
        U"?!‼⁇⁈⁉・:;/。.，）］｝＝？！：；／\u309A";
    std::u32string mayNotEnd = U"([{<〔〈《「『【〘〖〝‘“｟«（［｛";
    std::u32string staysTogether = U"…‒–—―⁓〜〰";  // with itself
    std::u32string partsWords = U"!)-/>?]}—";       // a word may go on in the next line after these
    bool keepsWords = true;                        // Latin words are parted nowhere else
    bool isJapanese = true;                        // the first two lists hold

    bool MayBreak(char32_t before, char32_t after) const;
    bool operator==(const LineBreakRules&) const = default;

    static bool IsSpace(char32_t character);
    static const LineBreakRules& Usual();
};

}  // namespace engine
