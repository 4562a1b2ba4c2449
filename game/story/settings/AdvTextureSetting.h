// Places, event pictures and things by the label under which scenarios call them.
//
//   Label     Type   FileType   FileName
//   bus_day   Bg     Place      bus/day
//
// A row without a label is another picture for the label above it, with its condition.
#pragma once

#include "game/story/settings/AdvGraphicInfoList.h"
#include "game/story/settings/AdvSettingDictionary.h"

namespace game {

enum class AdvTextureType { Bg, Event, Sprite };
ENUM_NAMES(AdvTextureType, Bg, Event, Sprite)

struct AdvTextureSettingData : AdvSettingDataBase {
    AdvTextureSettingData(std::string key, const StringGridRow& row);

    AdvTextureType Type;
    AdvGraphicInfoList Graphics;
    std::string CgCategory;  // in the gallery of pictures
    std::string ThumbnailPath;
    int ThumbnailVersion;
};

class AdvTextureSetting : public AdvSettingDictionary<AdvTextureSettingData> {
  public:
    void BootInit(AdvSettingDataManager& settings) override;

    // None, with a line in the log: there is no such label.
    const AdvGraphicInfoList* FindGraphicInfoList(std::string_view label) const;
    // Those of event pictures that have a thumbnail.
    std::vector<std::string> GetCgCategoryList() const;

  private:
    bool IsAlternative(const StringGridRow& row) const override { return row.IsEmptyCell(AdvColumnName::Label); }
    void AddAlternative(AdvTextureSettingData& last, const StringGridRow& row) override {
        last.Graphics.AddRow("Texture", row, last);
    }
};

}  // namespace game
