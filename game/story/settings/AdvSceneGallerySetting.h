// The scenes that the gallery lists, by the label at which they begin.
#pragma once

#include "game/story/settings/AdvSettingDictionary.h"

namespace game {

struct AdvSceneGallerySettingData : AdvSettingDataBase {
    AdvSceneGallerySettingData(std::string key, const StringGridRow& row);
    std::string LocalizedTitle() const;  // in the reader's language

    std::string Category;
    std::string ThumbnailPath;
    int ThumbnailVersion;
};

class AdvSceneGallerySetting : public AdvSettingDictionary<AdvSceneGallerySettingData> {
  public:
    void BootInit(AdvSettingDataManager& settings) override;
    std::vector<std::string> GetCategoryList() const;  // an empty one counts

  private:
    std::string ReadKey(const StringGridRow& row) const override {
        return AdvParserUtil::ParseScenarioLabel(row, AdvColumnName::ScenarioLabel);
    }
};

}  // namespace game
