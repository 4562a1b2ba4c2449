#include "game/story/text/CanvasNovelText.h"

#include "engine/text/Markup.h"

namespace game {

void CanvasNovelText::Wake() {
    LineBreakRules rules;
    const auto take = [](const std::optional<std::string>& written, std::u32string& set) {
        if (!written) return;
        set.clear();
        for (size_t at = 0; at < written->size();) set += NextCharacter(*written, at);
    };
    take(_wordWrapSeparator, rules.partsWords);
    take(_kinsokuTop, rules.mayNotBegin);
    take(_kinsokuEnd, rules.mayNotEnd);
    take(_ignoreLetterSpace, rules.staysTogether);
    rules.keepsWords = _wordWrap == WordWrap::Default || _wordWrap == WordWrap::All;
    rules.isJapanese = _wordWrap == WordWrap::JapaneseKinsoku || _wordWrap == WordWrap::All;
    TextMesh().SetLineBreaks(rules);
    TextMeshNovelText::Wake();
}

void CanvasNovelText::SetLengthOfView(int characters) {
    SetMaxVisibleCharacters(characters < 0 ? float(TextMesh().Layout().Characters().size()) : float(characters));
}

}  // namespace game
