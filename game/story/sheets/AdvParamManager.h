// The story's variables: flags, counters, names. The sheet Param declares them, sheets such as Chara{} declare records:
//
//   coins, Chara[Sei].hp     as expressions name them; "&" in cells knows only the first kind
//
// One manager holds what the sheets say and never changes; another one, a copy, belongs to the play.
#pragma once

#include "engine/data/Binary.h"
#include "game/story/sheets/AdvSettingBase.h"
#include "game/story/sheets/ExpressionParser.h"
#include "game/story/sheets/NamedList.h"

namespace game {

enum class AdvParamDataType { Bool, Float, Int, String };
ENUM_NAMES(AdvParamDataType, Bool, Float, Int, String)

enum class AdvParamFileType {
    Default,  // saved with each game
    System,   // once for all games
    Const     // never saved, never changed
};
ENUM_NAMES(AdvParamFileType, Default, System, Const)

struct AdvParamData {
    AdvParamDataType type = AdvParamDataType::Bool;
    AdvParamFileType fileType = AdvParamFileType::Default;
    ExpressionValue value = false;  // of the type, always
    bool isDeclared = true;         // false: a saved text, until a chapter comes that says what it is

    // False, with the old value kept, when the text is none of this type.
    bool ParseValue(std::string_view text);
    // Whether an assignment would be taken.
    bool Accepts(const ExpressionValue& value) const;
    void SetValue(const ExpressionValue& value);
};

using AdvParamStruct = NamedList<AdvParamData>;
using AdvParamStructTbl = NamedList<AdvParamStruct>;

class AdvParamManager : public AdvSettingBase {
  public:
    static constexpr std::string_view DefaultSheetName = "Param";

    void ParseGrid(const StringGrid& sheet) override;

    // At boot: everything as the sheets say. They must outlive this manager.
    void InitDefaultAll(const AdvParamManager& defaults);
    // When play starts: the same, but what belongs to all games stays.
    void InitDefaultNormal();
    // When a chapter comes later: only what it has declared.
    void InitDefaultNew();

    const AdvParamData* TryGetParamData(std::string_view name) const;
    ExpressionValue GetParameter(std::string_view name) const;  // nothing: there is none
    // These log what is missing or of another type, and answer with the default.
    bool GetParameterBoolean(std::string_view name) const;
    bool GetParameterBooleanDefaultTrue(std::string_view name) const;
    std::string GetParameterString(std::string_view name) const;

    bool CheckSetParameter(std::string_view name, const ExpressionValue& value) const;
    bool TrySetParameter(std::string_view name, const ExpressionValue& value);
    void SetParameter(std::string_view name, const ExpressionValue& value);  // logs when it can't

    ExpressionParser CompileCondition(std::string_view text) const;
    ExpressionParser CompileExpression(std::string_view text) const;
    // What goes wrong is logged, once for each expression.
    bool EvaluateCondition(ExpressionParser& condition);
    ExpressionValue EvaluateExpression(ExpressionParser& expression);
    float EvaluateFloat(ExpressionParser& expression);
    // For texts. Throws what is wrong.
    ExpressionValue CalcExpressionText(std::string_view text);

    // Something that belongs to all games has changed and isn't written yet.
    bool HasChangedSystemParam = false;

    // The values of one kind. Reading leaves out what can't be read. What belongs to all games is kept for chapters that
    // aren't there yet.
    void Write(BinaryWriter& writer, AdvParamFileType fileType) const;
    void Read(BinaryReader& reader, AdvParamFileType fileType);

  private:
    template <class T>
    T ReadAs(AdvParamDataType type, std::string_view name, T otherwise) const;
    AdvParamData* Find(std::string_view name) const;
    void ParseParams(const StringGrid& sheet, AdvParamStruct& params);
    void ParseStructs(const StringGrid& sheet, AdvParamStructTbl& structs);
    void LogOnce(const ExpressionParser& expression);

    NamedList<AdvParamStructTbl> _structTbl;
    const AdvParamManager* _defaults = nullptr;
    std::set<std::string, std::less<>> _logged;
};

}  // namespace game
