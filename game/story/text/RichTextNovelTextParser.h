// For texts on the screen: what the screen's text understands by itself goes there as it is written, in all of its forms
// (<size=150%>), and says nothing about the characters.
#pragma once

#include "game/story/text/NovelTextParser.h"

namespace game {

class RichTextNovelTextParser : public NovelTextParser {
  public:
    using NovelTextParser::NovelTextParser;

  protected:
    bool TryParseTag(std::string_view name, std::string_view value) override;
};

}  // namespace game
