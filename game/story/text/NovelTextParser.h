// Reads a text with tags into a NovelTextData. A tag that isn't known, or whose value doesn't fit, stays text.
#pragma once

#include "game/story/sheets/AdvParamManager.h"
#include "game/story/text/NovelTextData.h"

namespace game {

class NovelTextParser {
  public:
    explicit NovelTextParser(NovelTextData& data) : _data(data) {}
    virtual ~NovelTextParser() = default;

    void Parse(std::string_view text);
    // Only <param> and <format> are tags, and none in <noparse>.
    std::string ReplaceParams(std::string_view text);

    // "text" between <name=value> and </name>.
    static std::string MakeTag(std::string_view text, std::string_view name, std::string_view value);

    // What <param> and <format> read: those of the story that is played.
    static inline AdvParamManager* Params = nullptr;

  protected:
    // Whether it is a tag; then it has done what the tag says.
    virtual bool TryParseTag(std::string_view name, std::string_view value);
    NovelTextCharacter& AddChar(std::string_view utf8);
    bool TryAddEmoji(std::string_view key);
    void AddDash(std::string_view size);

  private:
    bool TryParseSwitch(std::string_view name);
    bool TryParseHitEvent(std::string_view name, std::string_view value);
    bool TryStartRuby(std::string_view text, bool isEmphasis);
    std::optional<std::string> TryParseParamTag(std::string_view name, std::string_view value);
    std::string FormatParamText(std::string_view value);
    ExpressionValue Calc(std::string_view expression);
    void AddErrorMsg(std::string_view message);
    static std::string DisplayTag(std::string_view tag, std::string_view name, std::string_view value);

    NovelTextData& _data;
    NovelTextCustomInfo _now;
    bool _isNoParse = false;
};

}  // namespace game
