#include "game/story/settings/AdvSceneGallerySetting.h"

#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/sheets/AdvColumnReader.h"

namespace game {

AdvSceneGallerySettingData::AdvSceneGallerySettingData(std::string key, const StringGridRow& row)
    : AdvSettingDataBase(std::move(key), &row),
      Category(row.Cell(AdvColumnName::Categolly)),
      ThumbnailVersion(row.ParseCellOptional(AdvColumnName::ThumbnailVersion, 0)) {}

std::string AdvSceneGallerySettingData::LocalizedTitle() const {
    return AdvColumnReader::GetLocalizedText(*RowData(), AdvColumnName::Title);
}

void AdvSceneGallerySetting::BootInit(AdvSettingDataManager& settings) {
    for (auto& [label, scene] : _list) {
        const auto thumbnail = scene.RowData()->ParseCell<std::string>(AdvColumnName::Thumbnail);
        scene.ThumbnailPath = settings.BootSetting().thumbnailDirInfo.FileNameToPath(thumbnail);
        settings.GetFile(scene.ThumbnailPath);
    }
}

std::vector<std::string> AdvSceneGallerySetting::GetCategoryList() const {
    std::vector<std::string> categories;
    for (const auto& [label, scene] : _list)
        if (!scene.ThumbnailPath.empty() && std::ranges::find(categories, scene.Category) == categories.end())
            categories.push_back(scene.Category);
    return categories;
}

}  // namespace game
