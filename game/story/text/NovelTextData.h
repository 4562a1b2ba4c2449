// A line of a story as its readers see it: the characters, what its tags say about each, and the text for the screen.
//
//   You owe me <em=・>eight</em> counts.<interval=0.5> <speed=0.1>Eight.</speed>
//
// Tags of the story, beside those that every text knows (engine/text/TextLayout.h; a new line is \n here, not <br>):
//   <ruby=reading>..</ruby>  <em=・>..</em>      small letters above, or one mark above each character
//   <speed=0.1>..</speed>  <interval=2>          seconds for each character; a rest after the one before
//   <sound=voice>..</sound>  <tips=key>..</tips> can be tapped where the display allows it
//   <param=coins>  <format={0:D3}/{1}:coins:all> values of parameters
//   <dash=3>  <emoji=favorite>  <group>..</group>  <strike>..</strike>
//   <skip_text>                                  the story goes on without a tap
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

class NovelTextParser;

enum class NovelTextHitEventType { Sound, Link, Tips };

struct NovelTextCustomInfo {
    bool isBold = false, isItalic = false, isUnderline = false, isStrike = false;
    bool isSuperScript = false, isSubScript = false;
    bool isGroup = false;  // stays together with its neighbours in it
    bool isRuby = false, isEmphasis = false;
    std::string rubyText;  // the first character of a ruby or emphasis has it
    std::optional<Color> color;
    std::optional<int> size;
    std::optional<float> speed;     // seconds until the next character
    std::optional<float> interval;  // the same, for this one alone
    bool isBr = false, isHitEventTop = false;
    std::optional<NovelTextHitEventType> hitEventType;
    std::string hitEventArg;
    std::string emojiKey;
    int dashSize = 0, spaceSize = 0;
};

struct NovelTextCharacter {
    static constexpr char32_t DashChar = U'—';
    char32_t code;
    NovelTextCustomInfo customInfo;
};

class NovelTextData {
  public:
    NovelTextData() = default;
    explicit NovelTextData(std::string_view text);

    // Puts in the values of parameters and leaves all other tags. Once for each line that runs, so that page and log
    // show the same random number. What goes wrong is added to `errorMsg`.
    static std::string ToNoTagText(std::string_view text, std::string* errorMsg = nullptr);

    int Length() const { return int(charList.size()); }

    std::vector<NovelTextCharacter> charList;
    std::string noTagText;    // the characters alone
    std::string displayText;  // for Text::SetMarkup: as many characters as charList has
    std::string errorMsg;     // a line for each mistake; what could be read is there
    bool hasSkipTextTag = false, skipTextValue = false;
    bool containsSpeedTag = false;
    bool isNoWaitAll = true;  // a speed of 0 everywhere: it is there at once

    // The parser for all texts from now on; none: the plain one.
    using CreateParser = std::unique_ptr<NovelTextParser> (*)(NovelTextData& data);
    static inline CreateParser CreateParserHook = nullptr;
};

}  // namespace game
