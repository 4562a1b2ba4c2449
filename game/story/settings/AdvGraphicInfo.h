// One picture of a story as a setting sheet describes it: which file, what draws it, and where it is held.
//
//   AdvGraphicInfoPtr info = settings.Texture().FindGraphicInfoList("bus_day")->Main();
//
// The column FileType says what draws it, and where the file lies:
//
//   2D, or empty   a picture: "umbrella"                              the folder of its kind (AdvBootSetting)
//   Place          a place in its light: "bus/day"                    pictures/place/
//   3D, Custom     an artist in her dress: "koharu_school"            models/
//   Video          a film                                             movies/
//   Particle, 2DPrefab, 3DPrefab, Custom2D, OverridePrefab            a template of assets/templates by its name
//   Dicing, Avatar                                                    drawn/
//
// "/pictures/logo" is a file of the game itself.
#pragma once

#include <optional>

#include "engine/data/Binary.h"
#include "game/story/files/AdvBootSetting.h"
#include "game/story/files/IAssetFile.h"
#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvAnimationData;
class AdvSettingDataManager;
struct AdvEyeBlinkData;
struct AdvLipSynchData;

// What stands for it in a message window.
enum class AdvIconType { None, IconImage, DicingPattern, RectImage };

struct AdvIconInfo {
    AdvIconType Type = AdvIconType::None;
    std::string FileName, SubFileName;
    IAssetFile* File = nullptr;
    Vec2 RectPlace{0}, RectSize{0};  // RectImage: this part of the picture itself
};

enum class AdvRenderTextureMode { None, Image, DefaultShader, Cusotm };
ENUM_NAMES(AdvRenderTextureMode, None, Image, DefaultShader, Cusotm)

// It is drawn into a picture first.
struct AdvRenderTextureSetting {
    AdvRenderTextureMode Mode = AdvRenderTextureMode::None;
    Vec2 Size{0};
    float Scale = 1;
    Vec3 Offset{0};

    bool IsEnabled() const { return Mode != AdvRenderTextureMode::None; }
};

class AdvGraphicInfo : public IAssetFileSettingData {
  public:
    // The kind of the sheet: "Character", "Texture", "Particle"; the owner's key, and the place in its list.
    AdvGraphicInfo(std::string dataType, int index, std::string key, const StringGridRow& row,
                   const IAssetFileSettingData& owner);
    // One that no sheet names: "Capture", "Video".
    AdvGraphicInfo(std::string dataType, std::string key, std::string fileType);

    // Finds the file and what the row names in other sheets.
    void BootInit(AdvSettingDataManager& settings, const AdvBootSetting::DefaultDirInfo& folder);

    std::string_view Key() const override { return _key; }
    const StringGridRow* RowData() const override { return _row; }
    const std::string& DataType() const { return _dataType; }
    const IAssetFileSettingData* SettingData() const { return _owner; }  // the row that it belongs to

    std::string FileType, FileName, SubFileName;
    IAssetFile* File = nullptr;
    Vec2 Pivot{0.5f};            // of the picture in its object
    std::optional<Vec2> Pivot0;  // of the object
    Vec3 Scale{1}, Position{0};
    std::string AnimationState;
    bool Loop = true;
    std::string Conditional;
    AdvRenderTextureSetting RenderTextureSetting;
    AdvIconInfo Icon;
    const AdvAnimationData* AnimationSetting = nullptr;
    const AdvEyeBlinkData* EyeBlinkSetting = nullptr;
    const AdvLipSynchData* LipSynchSetting = nullptr;

    // Whether its condition holds in the present play.
    bool CheckCondition() const;

    // The class of the component that draws it; empty: its template brings it along.
    std::string_view GetComponentType() const;
    bool IsOverridePrefab() const { return FileType == "OverridePrefab"; }
    bool IsCanvasComponentType() const;  // drawn like a widget
    // The object that shows this one can't show the other.
    bool IsDifferentGraphicObject(const AdvGraphicInfo& other) const;

    void WriteSave(BinaryWriter& writer) const;

  private:
    void ReadIcon();
    void ReadRenderTexture();
    template <class Setting>
    auto* FindLinked(const Setting& setting, AdvColumnName column, std::string_view message) const;

    std::string _dataType, _key;
    int _index = 0;
    const StringGridRow* _row = nullptr;
    const IAssetFileSettingData* _owner = nullptr;
    AdvParamManager* _params = nullptr;
    mutable std::optional<ExpressionParser> _condition;
};
using AdvGraphicInfoPtr = std::shared_ptr<const AdvGraphicInfo>;

}  // namespace game
