#include "game/story/sound/CueSheetFile.h"

#include "engine/core/Log.h"
#include "game/sound/SoundAssetManager.h"
#include "game/story/files/AssetFileBase.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/sheets/StringGridRow.h"

namespace game {

std::string CueSheetNameOf(const IAssetFile& sound) {
    const StringGridRow* row = sound.SettingData() ? sound.SettingData()->RowData() : nullptr;
    if (row && !row->IsEmptyCell("CueSheet")) return std::string(row->Cell("CueSheet"));
    const std::string name = FilePathUtil::GetFileNameWithoutExtension(sound.FileName());
    return Join("story_", name.substr(0, name.rfind('_')));
}

namespace {

class CueSheetFile : public AssetFileBase {
  public:
    using AssetFileBase::AssetFileBase;

    std::shared_ptr<const Cue> Sound() const override { return _cue; }
    std::vector<std::string> ContentAddresses() const override { return {"sound/" + _sheetName}; }

  protected:
    Task<> LoadAsync() override {
        const std::string name = FilePathUtil::GetFileNameWithoutExtension(FileName());
        const CueSheetHandle sheet =
            co_await OrCancelled(SoundAssetManager::Instance().LoadCueSheetAsync(_sheetName), CancelToken(this));
        _cue = FindCue(sheet.Sheet(), name);
        if (!_cue) throw std::runtime_error(Join("The cue sheet ", _sheetName, " has no cue ", name));
    }
    void Unload() override { _cue = nullptr; }

  private:
    const std::string _sheetName = CueSheetNameOf(*this);  // a row with parameters goes before its voice
    std::shared_ptr<const Cue> _cue;                       // keeps its sheet
};

const AssetFileKind kind([](const AssetFileInfo& info) -> std::unique_ptr<AssetFileBase> {
    return info.type == AssetFileType::Sound ? std::make_unique<CueSheetFile>(info) : nullptr;
});

}  // namespace

}  // namespace game
