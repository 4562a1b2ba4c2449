#include "game/story/sheets/AdvParamManager.h"

#include "game/AppLog.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

namespace {

template <class T>
bool ParseInto(std::string_view text, ExpressionValue& value) {
    T parsed{};
    if (!TryParseText(text, parsed)) return false;
    value = std::move(parsed);
    return true;
}

std::string_view NameOf(AdvParamDataType type) { return EnumNames(&type)[size_t(type)].name; }

}  // namespace

bool AdvParamData::ParseValue(std::string_view text) {
    switch (type) {
        case AdvParamDataType::Bool: return ParseInto<bool>(text, value);
        case AdvParamDataType::Float: return ParseInto<float>(text, value);
        case AdvParamDataType::Int: return ParseInto<int>(text, value);
        case AdvParamDataType::String: return ParseInto<std::string>(text, value);
    }
    return false;
}

bool AdvParamData::Accepts(const ExpressionValue& other) const {
    if (fileType == AdvParamFileType::Const) return false;
    switch (type) {
        case AdvParamDataType::Bool: return std::holds_alternative<bool>(other);
        case AdvParamDataType::String: return std::holds_alternative<std::string>(other);
        default: return std::holds_alternative<int>(other) || std::holds_alternative<float>(other);
    }
}

void AdvParamData::SetValue(const ExpressionValue& other) {
    if (type == AdvParamDataType::Int) value = ExpressionCast::ToInt(other);
    else if (type == AdvParamDataType::Float) value = ExpressionCast::ToFloat(other);
    else value = other;
}

// ---- The sheets

void AdvParamManager::ParseGrid(const StringGrid& sheet) {
    AdvParamStructTbl& table = _structTbl.GetOrAdd(sheet.SheetName());
    if (sheet.SheetName() == DefaultSheetName) ParseParams(sheet, table.GetOrAdd(""));
    else ParseStructs(sheet, table);
}

void AdvParamManager::ParseParams(const StringGrid& sheet, AdvParamStruct& params) {
    for (const StringGridRow& row : sheet.Rows()) {
        if (row.RowIndex() < sheet.DataTopRow() || row.IsEmptyButForNotes()) continue;
        const auto key = row.ParseCell<std::string>(AdvColumnName::Label);
        AdvParamData param{row.ParseCell<AdvParamDataType>(AdvColumnName::Type),
                           row.ParseCellOptional(AdvColumnName::FileType, AdvParamFileType::Default)};
        if (key.empty() || !param.ParseValue(row.Cell(AdvColumnName::Value)))
            row.LogError(" Parse Error", sheet.ColumnIndex(AdvColumnName::Value));
        else if (!params.Add(key, std::move(param)))
            row.LogError(key + " is already contaisn", sheet.ColumnIndex(AdvColumnName::Label));
    }
}

// Rows of a record sheet: the members' names, their types, their file types, then a record each. The first column
// holds the records' keys.
void AdvParamManager::ParseStructs(const StringGrid& sheet, AdvParamStructTbl& structs) {
    const auto& rows = sheet.Rows();
    if (rows.size() < 3) {
        AppLog::Error(sheet.Name(), " is not Param Sheet");
        return;
    }
    struct Member {
        int column;
        std::string name;
        AdvParamData param;
    };
    std::vector<Member> members;
    for (int column = 1; column < rows[0].Length(); ++column) {
        const std::string_view name = rows[0].CellAt(column);
        if (name.empty() || name.starts_with("//")) continue;
        Member member{column, std::string(name), {}};
        const std::string_view type = rows[1].CellAt(column), fileType = rows[2].CellAt(column);
        if (!TryParseText(type, member.param.type)) rows[1].LogError(std::string(type) + " is not ParamType", column);
        else if (!fileType.empty() && !TryParseText(fileType, member.param.fileType))
            rows[2].LogError(std::string(fileType) + " is not FileType", column);
        else members.push_back(std::move(member));
    }
    for (size_t i = 3; i < rows.size(); ++i) {
        const StringGridRow& row = rows[i];
        if (row.IsEmptyOrCommantOut()) continue;
        AdvParamStruct* record = structs.Add(std::string(row.CellAt(0)));
        if (!record) {
            row.LogError(std::string(row.CellAt(0)) + " is already contains ", 0);
            continue;
        }
        for (const auto& [column, name, pattern] : members) {
            AdvParamData param = pattern;
            const std::string cell(row.CellAt(column));
            if (param.ParseValue(cell)) record->Add(name, std::move(param));
            else
                row.LogError(Join(" Parse Error <b> ", cell, " </b> type = ", NameOf(param.type), " index =", column),
                             column);
        }
    }
}

void AdvParamManager::InitDefaultAll(const AdvParamManager& defaults) {
    _defaults = &defaults;
    _structTbl = defaults._structTbl;
}

void AdvParamManager::InitDefaultNew() {
    if (!_defaults) return;
    for (const auto& [sheet, structs] : _defaults->_structTbl)
        for (const auto& [key, record] : structs)
            for (const auto& [name, param] : record) {
                AdvParamStruct& own = _structTbl.GetOrAdd(sheet).GetOrAdd(key);
                if (own.Add(name, param) || own.Find(name)->isDeclared) continue;
                const std::string saved = ToText(std::exchange(*own.Find(name), param).value);
                own.Find(name)->ParseValue(saved);
            }
}

void AdvParamManager::InitDefaultNormal() {
    if (!_defaults) return;
    for (const auto& [sheet, structs] : _defaults->_structTbl)
        for (const auto& [key, record] : structs)
            for (const auto& [name, param] : record)
                if (param.fileType != AdvParamFileType::System) *_structTbl.Find(sheet)->Find(key)->Find(name) = param;
}

// ---- Values by name

AdvParamData* AdvParamManager::Find(std::string_view name) const {
    const auto find = [&](std::string_view sheet, std::string_view key, std::string_view member) {
        const AdvParamStructTbl* structs = _structTbl.Find(sheet);
        const AdvParamStruct* record = structs ? structs->Find(key) : nullptr;
        AdvParamData* param = record ? record->Find(member) : nullptr;
        return param && param->isDeclared ? param : nullptr;
    };
    // Sheet[key].member
    if (const size_t close = name.size() > 5 ? name.rfind("].", name.size() - 3) : name.npos; close != name.npos) {
        const size_t open = close < 2 ? name.npos : name.rfind('[', close - 2);
        if (open != name.npos && open > 0)
            return find(std::string(name.substr(0, open)) + "{}", name.substr(open + 1, close - open - 1),
                        name.substr(close + 2));
    }
    return find(DefaultSheetName, "", name);
}

const AdvParamData* AdvParamManager::TryGetParamData(std::string_view name) const { return Find(name); }

ExpressionValue AdvParamManager::GetParameter(std::string_view name) const {
    const AdvParamData* param = Find(name);
    return param ? param->value : ExpressionValue();
}

template <class T>
T AdvParamManager::ReadAs(AdvParamDataType type, std::string_view name, T otherwise) const {
    const AdvParamData* param = Find(name);
    if (!param) {
        AppLog::Error(name, " is not found in parameter");
        return otherwise;
    }
    if (const T* value = std::get_if<T>(&param->value)) return *value;
    AppLog::Error("Parameter [", name, "] is not ", NameOf(type), " type. This type is ", NameOf(param->type), " ");
    return T{};
}

bool AdvParamManager::GetParameterBoolean(std::string_view name) const {
    return ReadAs(AdvParamDataType::Bool, name, false);
}
bool AdvParamManager::GetParameterBooleanDefaultTrue(std::string_view name) const {
    return ReadAs(AdvParamDataType::Bool, name, true);
}
std::string AdvParamManager::GetParameterString(std::string_view name) const {
    return ReadAs(AdvParamDataType::String, name, std::string());
}

bool AdvParamManager::CheckSetParameter(std::string_view name, const ExpressionValue& value) const {
    const AdvParamData* param = Find(name);
    return param && param->Accepts(value);
}

bool AdvParamManager::TrySetParameter(std::string_view name, const ExpressionValue& value) {
    AdvParamData* param = Find(name);
    if (!param || !param->Accepts(value)) return false;
    param->SetValue(value);
    HasChangedSystemParam |= param->fileType == AdvParamFileType::System;
    return true;
}

void AdvParamManager::SetParameter(std::string_view name, const ExpressionValue& value) {
    if (!TrySetParameter(name, value)) AppLog::Error(name, " is not parameter name");
}

// ---- Saves: sheets of records of values, each in a buffer of its own

namespace {

template <class T, class Write>
void WriteList(BinaryWriter& writer, const NamedList<T>& list, Write&& write) {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(list.Size()));
    for (const auto& [name, item] : list) {
        writer.WriteText(name);
        writer.WriteBuffer([&] { write(item); });
    }
}

template <class T, class Read>
void ReadList(BinaryReader& reader, NamedList<T>& list, bool isComplete, Read&& read) {
    ReadVersion(reader);
    for (int32_t left = reader.ReadCount(); left > 0; --left) {
        const std::string name = reader.ReadText();
        T* item = isComplete ? list.Find(name) : &list.GetOrAdd(name);
        if (item) reader.ReadBuffer([&] { read(*item); });
        else reader.SkipBuffer();
    }
}

}  // namespace

void AdvParamManager::Write(BinaryWriter& writer, AdvParamFileType fileType) const {
    WriteList(writer, _structTbl, [&](const AdvParamStructTbl& structs) {
        WriteList(writer, structs, [&](const AdvParamStruct& record) {
            const auto isWritten = [&](const auto& param) { return param.second.fileType == fileType; };
            writer.WriteInt(0);  // version
            writer.WriteInt(int32_t(std::ranges::count_if(record, isWritten)));
            for (const auto& param : record) {
                if (!isWritten(param)) continue;
                writer.WriteText(param.first);
                writer.WriteText(ToText(param.second.value));
            }
        });
    });
}

void AdvParamManager::Read(BinaryReader& reader, AdvParamFileType fileType) {
    const bool isOfGame = fileType == AdvParamFileType::Default;
    if (isOfGame) InitDefaultNormal();
    ReadList(reader, _structTbl, isOfGame, [&](AdvParamStructTbl& structs) {
        ReadList(reader, structs, isOfGame, [&](AdvParamStruct& record) {
            ReadVersion(reader);
            for (int32_t left = reader.ReadCount(); left > 0; --left) {
                const std::string name = reader.ReadText(), text = reader.ReadText();
                AdvParamData* param = record.Find(name);
                if (!param && !isOfGame) record.Add(name, AdvParamData{AdvParamDataType::String, fileType, text, false});
                if (param && param->fileType == fileType && !param->ParseValue(text))
                    AppLog::Error("The saved value of ", name, " doesn't fit any more: ", text);
            }
        });
    });
}

// ---- Expressions

ExpressionParser AdvParamManager::CompileCondition(std::string_view text) const {
    return {text, [this](auto name) { return GetParameter(name); },
            [this](auto name, auto& value) { return CheckSetParameter(name, value); }, true};
}

ExpressionParser AdvParamManager::CompileExpression(std::string_view text) const {
    return {text, [this](auto name) { return GetParameter(name); },
            [this](auto name, auto& value) { return CheckSetParameter(name, value); }};
}

void AdvParamManager::LogOnce(const ExpressionParser& expression) {
    if (expression.ErrorMsg().empty()) return;
    const std::string message = expression.Exp() + ": " + expression.ErrorMsg();
    if (_logged.insert(message).second) AppLog::Error(message);
}

bool AdvParamManager::EvaluateCondition(ExpressionParser& condition) {
    const bool result =
        condition.CalcExpBoolean([this](auto name) { return GetParameter(name); },
                                 [this](auto name, auto& value) { return TrySetParameter(name, value); });
    LogOnce(condition);
    return result;
}

ExpressionValue AdvParamManager::EvaluateExpression(ExpressionParser& expression) {
    ExpressionValue result =
        expression.CalcExp([this](auto name) { return GetParameter(name); },
                           [this](auto name, auto& value) { return TrySetParameter(name, value); });
    LogOnce(expression);
    return result;
}

float AdvParamManager::EvaluateFloat(ExpressionParser& expression) {
    const ExpressionValue value = EvaluateExpression(expression);
    if (std::holds_alternative<int>(value) || std::holds_alternative<float>(value))
        return ExpressionCast::ToFloat(value);
    AppLog::Error("Float Cast error : ", expression.Exp());
    return 0;
}

ExpressionValue AdvParamManager::CalcExpressionText(std::string_view text) {
    ExpressionParser expression = CompileExpression(text);
    if (!expression.ErrorMsg().empty()) throw std::runtime_error(expression.ErrorMsg());
    return EvaluateExpression(expression);
}

}  // namespace game
