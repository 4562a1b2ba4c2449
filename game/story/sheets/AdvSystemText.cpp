#include "game/story/sheets/AdvSystemText.h"

namespace game::detail {

std::string FormatStoryText(std::string_view key, std::string_view otherwise, std::span<const FormatValue> values) {
    if (storyText)
        if (const auto text = storyText(key))
            if (const auto formatted = FormatList(*text, values)) return *formatted;
    return FormatList(otherwise, values).value_or(std::string(key));
}

std::pair<std::string_view, std::string_view> KeyAndText(AdvSystemTextId id) {
    static constexpr std::pair<std::string_view, std::string_view> texts[] = {
        {"NotFound", "{0} isn't there"},
        {"UnknownType", "{0} is of an unknown type"},
        {"UnknownVersion", "This game doesn't know version {0} of a saved record"},
        {"ColorParseError", "{0} is no colour: write #RRGGBB or a name such as navy"},
        {"SpriteMimMap", "{0} has smaller copies of itself, which stories don't use"},
        {"UnknownFontData", "{0} is no font"},
        {"StringGridRowPraseColumnName", "The column {0} needs a value"},
        {"StringGridRowPraseColumnIndex", "The cell {0} needs a value"},
        {"StringGridRowPrase", "The value of cell {0} doesn't fit its column: {1}"},
        {"StringGridParseHaeder", "The sheet {1} has no row {0} with the headings"},
        {"StringGridGetColumnIndex", "There is no column {0}"},
        {"SoundNotReadyToPlay", "The sound {0} isn't ready to play"},
        {"TweenWrite", "A movement can't be saved"},
        {"FileWrite", "{0} couldn't be written: {1}"},
        {"FileRead", "{0} couldn't be read: {1}"},
        {"MemoryLeak", "{0} is still in memory"},
        {"FileReferecedIsNull", "A file is used by nobody"},
        {"FileIsNotReady", "The file {0} isn't loaded yet"},
        {"DisableChangeFileLoadFlag", "How {0} is loaded can't change now"},
        {"DisableChangeFileVersion", "The version of {0} can't change now"},
        {"SingletonError", "There are two of {0}"},
        {"NoChacheTypeFile", "{0} isn't kept on the device"},
        {"ExpUnknownParameter", "There is no parameter {0}"},
        {"ExpResultNotBool", "The condition is neither true nor false"},
        {"ExpIllegal", "The expression isn't complete"},
        {"PivotParse", "{0} is no place: write x=0.5 y=1, or a name such as TopLeft"},
        {"TextTagParse", "The tag {0} can't be read"},
        {"TextCallbackCalcExpression", "Nobody computes the expressions of texts"},
        {"TextFailedCalcExpression", "The expression of a text can't be computed: {0}"},
        {"ExpressionOperateSubstition", "{0} can't store {1}"},
        {"ExpressionOperator", "{0} doesn't work with these values"},
    };
    return texts[size_t(id)];
}

std::pair<std::string_view, std::string_view> KeyAndText(AdvErrorMessageId id) {
    switch (id) {
        case AdvErrorMessageId::RedefinitionScenarioLabel:
            return {"RedefinitionScenarioLabel",
                    "The label {0} stands twice in {1}: the rows below the second are left out"};
        case AdvErrorMessageId::NotFoundScnarioLabel: return {"NotFoundScnarioLabel", "No sheet has the label {0}"};
        case AdvErrorMessageId::NotSettingSheet: return {"NotSettingSheet", "{0} is no sheet of settings"};
        case AdvErrorMessageId::ElseIf: return {"ElseIf", "ElseIf {0} stands without an If"};
        case AdvErrorMessageId::Else: return {"Else", "Else stands without an If"};
        case AdvErrorMessageId::EndIf: return {"EndIf", "EndIf stands without an If"};
        case AdvErrorMessageId::CommandParseNull: return {"CommandParseNull", "This row is no command"};
        case AdvErrorMessageId::NotScenarioLabel: return {"NotScenarioLabel", "{0} is no label: labels begin with *"};
        case AdvErrorMessageId::NotFoundTweenGameObject: return {"NotFoundTweenGameObject", "Nothing is called {0}"};
        case AdvErrorMessageId::UpdateSceneLabel:
            return {"UpdateSceneLabel", "The gallery's scene {0} is still open where {1} begins"};
        case AdvErrorMessageId::EndSceneGallery: return {"EndSceneGallery", "EndSceneGallery stands outside a scene"};
    }
    return {"", ""};
}

std::pair<std::string_view, std::string_view> KeyAndText(SystemUiTextId id) {
    switch (id) {
        case SystemUiTextId::Yes: return {"Yes", "Yes"};
        case SystemUiTextId::No: return {"No", "No"};
        case SystemUiTextId::Retry: return {"Retry", "Try again"};
        case SystemUiTextId::QuitGame: return {"QuitGame", "Leave the game?"};
    }
    return {"", ""};
}

}  // namespace game::detail
