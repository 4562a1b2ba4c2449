// What the story engine says in the log, by name: language data may say it otherwise.
//
//   throw BinaryError(AdvSystemText::Format(AdvSystemTextId::UnknownVersion, version));
#pragma once

#include "engine/data/Format.h"
#include "game/Game.h"

namespace game {

// The members' names are keys of the language data, odd spellings included.
enum class AdvSystemTextId {
    NotFound, UnknownType, UnknownVersion, ColorParseError, SpriteMimMap, UnknownFontData,
    StringGridRowPraseColumnName, StringGridRowPraseColumnIndex, StringGridRowPrase, StringGridParseHaeder,
    StringGridGetColumnIndex, SoundNotReadyToPlay, TweenWrite, FileWrite, FileRead, MemoryLeak, FileReferecedIsNull,
    FileIsNotReady, DisableChangeFileLoadFlag, DisableChangeFileVersion, SingletonError, NoChacheTypeFile,
    ExpUnknownParameter, ExpResultNotBool, ExpIllegal, PivotParse, TextTagParse, TextCallbackCalcExpression,
    TextFailedCalcExpression, ExpressionOperateSubstition, ExpressionOperator
};

// Mistakes of the writers.
enum class AdvErrorMessageId {
    RedefinitionScenarioLabel = 2, NotFoundScnarioLabel, NotSettingSheet, ElseIf = 9, Else, EndIf, CommandParseNull,
    NotScenarioLabel, NotFoundTweenGameObject, UpdateSceneLabel, EndSceneGallery
};

// In the engine's own dialogs.
enum class SystemUiTextId { Yes, No, Retry, QuitGame };

namespace detail {
// Set by the language manager: the text of a key in the player's language.
inline std::function<std::optional<std::string>(std::string_view key)> storyText;

std::string FormatStoryText(std::string_view key, std::string_view otherwise, std::span<const FormatValue> values);
std::pair<std::string_view, std::string_view> KeyAndText(AdvSystemTextId id);
std::pair<std::string_view, std::string_view> KeyAndText(AdvErrorMessageId id);
std::pair<std::string_view, std::string_view> KeyAndText(SystemUiTextId id);

template <class Id>
struct StoryTexts {
    template <class... Values>
    static std::string Format(Id id, const Values&... values) {
        const auto [key, text] = KeyAndText(id);
        const std::array<FormatValue, sizeof...(Values)> list{FormatValue(values)...};
        return FormatStoryText(key, text, list);
    }
    static std::string GetText(Id id) { return Format(id); }
};
}  // namespace detail

using AdvSystemText = detail::StoryTexts<AdvSystemTextId>;
using AdvErrorMessageText = detail::StoryTexts<AdvErrorMessageId>;
using SystemUiText = detail::StoryTexts<SystemUiTextId>;

}  // namespace game
