#include "game/story/settings/AdvSettingDataManager.h"

#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/LanguageManager.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvSettingDataManager>(); });

namespace {
constexpr std::string_view kinds[] = {"Character", "Texture",  "Sound",    "Layer", "SceneGallery",
                                      "EyeBlink",  "LipSynch", "Particle", "Param", "Animation"};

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
    return std::ranges::count(kinds, sheetName) || sheetName == "Localize" || HasMark(sheetName, "{}") ||
           HasMark(sheetName, "[]");
}

AdvSettingBase* AdvSettingDataManager::FindSetting(std::string_view sheetName) {
    AdvSettingBase* const settings[] = {&_character, &_texture,  &_sound,    &_layer, &_sceneGallery,
                                        &_eyeBlink,  &_lipSynch, &_particle, &_param, &_animation};
    static_assert(std::size(settings) == std::size(kinds));
    for (size_t i = 0; i < std::size(kinds); ++i)
        if (kinds[i] == sheetName) return settings[i];
    if (HasMark(sheetName, "{}")) return &_param;
    return HasMark(sheetName, "[]") ? &_animation : nullptr;
}

void AdvSettingDataManager::BootInit(std::vector<std::unique_ptr<const StringGrid>> sheets) {
    for (const auto& sheet : sheets) {
        if (AdvSettingBase* setting = FindSetting(sheet->SheetName())) setting->ParseGrid(*sheet);
        else if (sheet->SheetName() == "Localize") LanguageManager::Instance().OverwriteData(*sheet);
        else AppLog::Error(AdvErrorMessageText::Format(AdvErrorMessageId::NotSettingSheet, sheet->SheetName()));
    }
    _layer.SetDefaultLayers();
    for (AdvSettingBase* setting :
         std::initializer_list<AdvSettingBase*>{&_character, &_texture, &_sound, &_sceneGallery, &_particle})
        setting->BootInit(*this);
    std::ranges::move(sheets, std::back_inserter(_sheets));
}

IAssetFile* AdvSettingDataManager::GetFile(const std::string& path, const IAssetFileSettingData* data) {
    return _files->GetFileCreateIfMissing(path, data);
}

AdvGraphicInfoPtr AdvSettingDataManager::ReadGraphicInfo(BinaryReader& reader) {
    ReadVersion(reader);
    const std::string dataType = reader.ReadText(), key = reader.ReadText();
    const int index = reader.ReadInt();
    const AdvGraphicInfoList* list = nullptr;
    if (dataType == "Character") list = _character.FindGraphicInfoList(key);
    else if (dataType == "Texture") list = _texture.FindGraphicInfoList(key);
    else if (dataType == "Particle") return _particle.FindGraphicInfo(key);
    else if (dataType == "Capture") AppLog::Error("Caputure image not support on save");
    else return std::make_shared<AdvGraphicInfo>(dataType, key, "2D");
    return list ? list->At(index) : nullptr;
}

}  // namespace game
