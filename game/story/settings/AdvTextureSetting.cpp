#include "game/story/settings/AdvTextureSetting.h"

#include "game/AppLog.h"
#include "game/story/settings/AdvSettingDataManager.h"

namespace game {

AdvTextureSettingData::AdvTextureSettingData(std::string key, const StringGridRow& row)
    : AdvSettingDataBase(std::move(key), &row),
      Type(row.ParseCell<AdvTextureType>(AdvColumnName::Type)),
      CgCategory(row.Cell(AdvColumnName::CgCategolly)),
      ThumbnailVersion(row.ParseCellOptional(AdvColumnName::ThumbnailVersion, 0)) {
    Graphics.AddRow("Texture", row, *this);
}

void AdvTextureSetting::BootInit(AdvSettingDataManager& settings) {
    const AdvBootSetting& boot = settings.BootSetting();
    for (auto& [label, texture] : _list) {
        const auto& folder = texture.Type == AdvTextureType::Event    ? boot.eventDirInfo
                             : texture.Type == AdvTextureType::Sprite ? boot.spriteDirInfo
                                                                      : boot.bgDirInfo;
        for (const auto& info : texture.Graphics.Infos()) info->BootInit(settings, folder);
        texture.ThumbnailPath = boot.thumbnailDirInfo.FileNameToPath(texture.RowData()->Cell(AdvColumnName::Thumbnail));
        settings.GetFile(texture.ThumbnailPath);
    }
}

const AdvGraphicInfoList* AdvTextureSetting::FindGraphicInfoList(std::string_view label) const {
    const AdvTextureSettingData* texture = FindData(label);
    if (!texture) AppLog::Error("Not contains ", label, " in Texture sheet");
    return texture ? &texture->Graphics : nullptr;
}

std::vector<std::string> AdvTextureSetting::GetCgCategoryList() const {
    std::vector<std::string> categories;
    for (const auto& [label, texture] : _list)
        if (texture.Type == AdvTextureType::Event && !texture.ThumbnailPath.empty() && !texture.CgCategory.empty() &&
            std::ranges::find(categories, texture.CgCategory) == categories.end())
            categories.push_back(texture.CgCategory);
    return categories;
}

}  // namespace game
