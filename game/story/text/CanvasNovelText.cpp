#include "game/story/text/CanvasNovelText.h"

#include "engine/core/Log.h"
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

std::string CanvasNovelText::DisplayText(const NovelTextData& data) const {
    std::string text = data.displayText;
    if (size_t end = 0; !data.noTagText.empty()) {
        NextCharacter(data.noTagText, end);
        const std::string first = data.noTagText.substr(0, end);
        if (_autoIndentation.find(first) != std::string::npos) text.insert(text.find(first) + end, "<indent>");
    }
    if (_strikeOffset == 0) return text;
    constexpr std::string_view stroke = "<s>";
    for (size_t at = 0; (at = text.find(stroke, at)) != std::string::npos; ++at)
        text.replace(at, stroke.size(), Join("<s=", CharacterStyle().stroke + _strikeOffset, ">"));
    return text;
}

void CanvasNovelText::SetLengthOfView(int characters) {
    SetMaxVisibleCharacters(characters < 0 ? float(TextMesh().Layout().Characters().size()) : float(characters));
}

}  // namespace game
