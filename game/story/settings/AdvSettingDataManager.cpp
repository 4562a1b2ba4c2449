#include "game/story/settings/AdvSettingDataManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvSettingDataManager>(); });

namespace {
// "Chara{}" is a sheet of records, "Faces[]" one of small clips.
bool HasMark(std::string_view sheetName, std::string_view mark) {
    const size_t at = sheetName.rfind(mark);
    return at != sheetName.npos && at > 0;
}
}  // namespace

AdvSettingDataManager::AdvSettingDataManager() {
    _boot.BootInit("ScenarioResources", false, &LanguageManager::Instance());
}

bool AdvSettingDataManager::IsSettingSheet(std::string_view sheetName) {
    static constexpr std::string_view names[] = {"Character",    "Texture",  "Sound",    "Layer",
                                                 "SceneGallery", "Localize", "EyeBlink", "LipSynch",
                                                 "Particle",     "Param",    "Animation"};
    return std::ranges::find(names, sheetName) != std::end(names) || HasMark(sheetName, "{}") ||
           HasMark(sheetName, "[]");
}

AdvSettingBase* AdvSettingDataManager::FindSetting(std::string_view sheetName) {
    if (sheetName == "Param" || HasMark(sheetName, "{}")) return &_param;
    if (sheetName == "SceneGallery") return &_sceneGallery;
    return nullptr;
}

void AdvSettingDataManager::BootInit(std::vector<std::unique_ptr<const StringGrid>> sheets) {
    for (const auto& sheet : sheets) {
        if (AdvSettingBase* setting = FindSetting(sheet->SheetName())) setting->ParseGrid(*sheet);
        if (sheet->SheetName() == "Localize") LanguageManager::Instance().OverwriteData(*sheet);
    }
    for (const auto& sheet : sheets)
        if (AdvSettingBase* setting = FindSetting(sheet->SheetName())) setting->BootInit(*this);
    std::ranges::move(sheets, std::back_inserter(_sheets));
}

void AdvSettingDataManager::DownloadAll() { _param.DownloadAll(); }

}  // namespace game
