/*
 * Decides between two neighbouring characters whether a line may end there. The tests in MayBreak
 * run from strongest to weakest, and the first that applies settles it, so their order matters.
 */
#include "engine/text/LineBreakRules.h"

namespace engine {

namespace {

bool IsIn(const std::u32string& set, char32_t c) { return set.find(c) != set.npos; }
// Apostrophes, quotes and accented letters too.
bool IsHalfWidth(char32_t c) { return c < 0x250 || (c >= 0x2010 && c <= 0x2027) || (c >= 0xFF61 && c <= 0xFF9F); }
bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }

}  // namespace

bool LineBreakRules::IsSpace(char32_t c) {
    return c == ' ' || c == 0x3000 || (c >= 0x2000 && c <= 0x200A) || c == '\t';
}

const LineBreakRules& LineBreakRules::Usual() {
    static const LineBreakRules usual;
    return usual;
}

bool LineBreakRules::MayBreak(char32_t before, char32_t after) const {
    if (IsSpace(after)) return false;  // spaces hang over the end of their line
    if (IsSpace(before)) return true;
    if (before == after && IsIn(staysTogether, before)) return false;
    // Without Japanese only spaces part words.
    if (keepsWords && !isJapanese) return false;
    if (keepsWords && IsHalfWidth(before) && IsHalfWidth(after)) {
        const bool isQuote = after == '"' || after == '\'';  // it closes what was said
        // "well-known" may part after its hyphen, but "-5" stays whole.
        if (!IsIn(partsWords, before) || IsDigit(after) || isQuote) return false;
    }
    // Reached by Japanese text, or when words needn't be kept.
    return !isJapanese || (!IsIn(mayNotEnd, before) && !IsIn(mayNotBegin, after));
}

}  // namespace engine
