// A line of a story whose lines break by rules of its own, for texts in languages that the usual ones don't suit:
//
//   <Text add="CanvasNovelText" CanvasNovelText.kinsokuTop="。、" CanvasNovelText.wordWrapSeparator="-"/>
#pragma once

#include "game/story/text/TextMeshNovelText.h"

namespace game {

enum class WordWrap { None, Default /* words stay whole */, JapaneseKinsoku, All };
ENUM_NAMES(WordWrap, None, Default, JapaneseKinsoku, All)

class CanvasNovelText : public TextMeshNovelText {
  public:
    void SetLengthOfView(int characters);  // -1: all
    Vec2 EndPosition() { return CurrentEndPosition(); }

  private:
    void Wake() override;
    std::string DisplayText(const NovelTextData& data) const override;

    // What is left out is as everywhere.
    std::optional<std::string> _wordWrapSeparator;  // a word may go on in the next line after these
    std::optional<std::string> _kinsokuTop;         // no line begins with one of these
    std::optional<std::string> _kinsokuEnd;         // none ends with one
    std::optional<std::string> _ignoreLetterSpace;  // two equal ones stay together
    std::string _autoIndentation;  // the lines of a text that begins with one of these begin behind it
    float _strikeOffset = 0;       // of the line through struck letters, in parts of their size
    WordWrap _wordWrap = WordWrap::All;
    FIELDS(CanvasNovelText, (TextMeshNovelText), _wordWrapSeparator, _kinsokuTop, _kinsokuEnd, _ignoreLetterSpace,
           _autoIndentation, _strikeOffset, _wordWrap)
};

}  // namespace game
