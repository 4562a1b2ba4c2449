#include "game/story/settings/AdvGraphicInfo.h"

#include "game/AppLog.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/AdvParserUtil.h"

namespace game {

namespace {

using Column = AdvColumnName;

struct Kind {
    std::string_view fileType;
    std::string_view component;    // draws it
    bool isCanvas;                 // like a widget
    std::string_view folder = "";  // of files that the game has anyway
};
constexpr Kind kinds[] = {
    {"2D", "AdvGraphicObjectRawImage", true},
    {"Place", "AdvGraphicObjectPlace", true, "pictures/place/"},
    {"Dicing", "AdvGraphicObjectDicing", true, "drawn/"},
    {"Custom2D", "AdvGraphicObjectCustom2D", true, "templates/"},
    {"Video", "AdvGraphicObjectVideo", true, "movies/"},
    {"Avatar", "AdvGraphicObjectAvatar", true, "drawn/"},
    {"3D", "AdvGraphicObjectCustom", false, "models/"},
    {"Custom", "AdvGraphicObjectCustom", false, "models/"},
    {"2DPrefab", "AdvGraphicObject2DPrefab", false, "templates/"},
    {"3DPrefab", "AdvGraphicObject3DPrefab", false, "templates/"},
    {"Particle", "AdvGraphicObjectParticle", false, "templates/"},
    {"OverridePrefab", "", true, "templates/"},
};

const Kind& KindOf(std::string_view fileType) {
    const auto found = std::ranges::find(kinds, fileType, &Kind::fileType);
    return found == std::end(kinds) ? kinds[0] : *found;
}

template <class Parse, class Value>
Value ReadParts(const StringGridRow& row, Column column, Parse parse, Value otherwise) {
    try {
        return parse(row.Cell(column), otherwise);
    } catch (const std::exception& error) {
        row.LogError(error.what(), row.IndexOf(column));
        return Value(0);
    }
}

// Four numbers, or none.
std::vector<float> ReadRect(const StringGridRow& row, Column column, bool mayBeEmpty) {
    std::vector<float> rect = row.ParseCellOptionalArray<float>(column);
    if (rect.size() == 4) return rect;
    if (!rect.empty() || !mayBeEmpty) row.LogError(Join(NameOf(column), ". Array size is not 4"), row.IndexOf(column));
    return {};
}

}  // namespace

AdvGraphicInfo::AdvGraphicInfo(std::string dataType, std::string key, std::string fileType)
    : FileType(std::move(fileType)), _dataType(std::move(dataType)), _key(std::move(key)) {}

AdvGraphicInfo::AdvGraphicInfo(std::string dataType, int index, std::string key, const StringGridRow& row,
                               const IAssetFileSettingData& owner)
    : _dataType(std::move(dataType)), _key(std::move(key)), _index(index), _row(&row), _owner(&owner) {
    const auto text = [&](Column column) { return std::string(row.Cell(column)); };
    FileType = _dataType == "Particle" ? _dataType : text(Column::FileType);
    FileName = row.ParseCell<std::string>(Column::FileName);
    SubFileName = text(Column::SubFileName);
    AnimationState = text(Column::AnimationState);
    Conditional = text(Column::Conditional);
    Pivot = ReadParts(row, Column::Pivot, AdvParserUtil::ParsePivot, Pivot);
    if (!row.IsEmptyCell(Column::Pivot0) && row.Cell(Column::Pivot0) != "NoUse")
        Pivot0 = ReadParts(row, Column::Pivot0, AdvParserUtil::ParsePivot, Vec2(0.5f));
    Scale = ReadParts(row, Column::Scale, AdvParserUtil::ParseScale3D, Scale);
    Position = {row.ParseCellOptional(Column::X, 0.f), row.ParseCellOptional(Column::Y, 0.f),
                row.ParseCellOptional(Column::Z, 0.f)};
    Loop = row.ParseCellOptional("Loop", true);
    ReadIcon();
    ReadRenderTexture();
}

void AdvGraphicInfo::ReadIcon() {
    Icon.FileName = _row->Cell(Column::Icon);
    Icon.SubFileName = _row->Cell(Column::IconSubFileName);
    if (!Icon.FileName.empty()) {
        Icon.Type = Icon.SubFileName.empty() ? AdvIconType::IconImage : AdvIconType::DicingPattern;
    } else if (const std::vector<float> rect = ReadRect(*_row, Column::IconRect, true); !rect.empty()) {
        Icon.Type = AdvIconType::RectImage;
        Icon.RectPlace = {rect[0], rect[1]};
        Icon.RectSize = {rect[2], rect[3]};
    }
}

void AdvGraphicInfo::ReadRenderTexture() {
    AdvRenderTextureSetting& setting = RenderTextureSetting;
    setting.Mode = _row->ParseCellOptional(Column::RenderTexture, AdvRenderTextureMode::None);
    if (!setting.IsEnabled()) return;
    setting.Scale = _row->ParseCellOptional(Column::RenderTextureScale, 1.f);
    const std::vector<float> rect = ReadRect(*_row, Column::RenderRect, false);
    if (rect.empty()) return;
    setting.Offset = {-rect[0], -rect[1], 1000};
    setting.Size = Vec2(rect[2], rect[3]) * setting.Scale;
}

template <class Setting>
auto* AdvGraphicInfo::FindLinked(const Setting& setting, Column column, std::string_view what) const {
    const std::string_view name = _row->Cell(column);
    auto* found = name.empty() ? nullptr : setting.FindData(name);
    if (!found && !name.empty()) _row->LogError(Join(what, " [ ", name, " ] is not found"), _row->IndexOf(column));
    return found;
}

void AdvGraphicInfo::BootInit(AdvSettingDataManager& settings, const AdvBootSetting::DefaultDirInfo& folder) {
    const std::string_view own = KindOf(FileType).folder;
    const bool hasOwn = !own.empty() && !FileName.starts_with('/') && !FileName.empty();
    File = settings.GetFile(hasOwn ? Join(own, FileName) : folder.FileNameToPath(FileName), this);
    AnimationSetting = FindLinked(settings.Animation(), Column::Animation, "Animation");
    EyeBlinkSetting = FindLinked(settings.EyeBlink(), Column::EyeBlink, "EyeBlinkLabel");
    LipSynchSetting = FindLinked(settings.LipSynch(), Column::LipSynch, "LipSynchLabel");
    Icon.File = settings.GetFile(settings.BootSetting().characterDirInfo.FileNameToPath(Icon.FileName));
    if (Conditional.empty()) return;
    _params = &settings.PlayParam();
    _condition = settings.DefaultParam().CompileCondition(Conditional);
    if (!_condition->ErrorMsg().empty()) _row->LogError(_condition->ErrorMsg(), _row->IndexOf(Column::Conditional));
}

bool AdvGraphicInfo::CheckCondition() const { return !_condition || _params->EvaluateCondition(*_condition); }

std::string_view AdvGraphicInfo::GetComponentType() const { return KindOf(FileType).component; }
bool AdvGraphicInfo::IsCanvasComponentType() const { return KindOf(FileType).isCanvas; }

bool AdvGraphicInfo::IsDifferentGraphicObject(const AdvGraphicInfo& other) const {
    if (FileType != other.FileType) return true;
    constexpr float same = 1e-10f;  // squared
    const Vec2 way = Pivot0.value_or(Vec2(0.5f)) - other.Pivot0.value_or(Vec2(0.5f));
    return other.Pivot0 && glm::dot(way, way) >= same;
}

void AdvGraphicInfo::WriteSave(BinaryWriter& writer) const {
    writer.WriteInt(0);
    writer.WriteText(_dataType);
    writer.WriteText(_key);
    writer.WriteInt(_index);
}

}  // namespace game
