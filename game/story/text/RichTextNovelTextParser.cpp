#include "game/story/text/RichTextNovelTextParser.h"

namespace game {

static constexpr std::string_view passThroughTags[] = {
    "align", "alpha", "color", "b", "i", "cspace", "font", "indent", "line-height", "line-indent", "link", "lowercase",
    "uppercase", "smallcaps", "margin", "margin-left", "margin-right", "mark", "mspace", "nobr", "page", "pos", "size",
    "space", "s", "u", "style", "sub", "sup", "voffset", "width", "gradient"};

bool RichTextNovelTextParser::TryParseTag(std::string_view name, std::string_view value) {
    const std::string_view opening = name.substr(name.starts_with('/'));
    if (name.starts_with('#') || std::ranges::find(passThroughTags, opening) != std::end(passThroughTags)) return true;
    if (name == "sprite" || name == "sprite name" || name == "sprite index") return TryAddEmoji(value), true;
    return NovelTextParser::TryParseTag(name, value);
}

}  // namespace game
