#include "game/story/text/NovelTextData.h"

#include "game/story/text/NovelTextParser.h"

namespace game {

NovelTextData::NovelTextData(std::string_view text) {
    const auto parser = CreateParserHook ? CreateParserHook(*this) : std::make_unique<NovelTextParser>(*this);
    parser->Parse(text);
    for (const NovelTextCharacter& character : charList) {
        const std::optional<float>& speed = character.customInfo.speed;
        containsSpeedTag |= speed.has_value();
        isNoWaitAll &= speed == 0.0f;
    }
}

std::string NovelTextData::ToNoTagText(std::string_view text, std::string* errorMsg) {
    NovelTextData data;
    std::string replaced = NovelTextParser(data).ReplaceParams(text);
    if (errorMsg) *errorMsg += data.errorMsg;
    return replaced;
}

}  // namespace game
