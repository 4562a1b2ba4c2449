#include "game/story/script/AdvCommand.h"

#include "game/story/script/AdvEngine.h"
#include "game/story/script/AdvEntityData.h"

namespace game {

void AdvCommand::LogError(std::string_view message, AdvColumnName column) const {
    _row->LogError(message, _row->IndexOf(column));
}

IAssetFile* AdvCommand::AddVoiceFileToLoad(AdvSettingDataManager& settings, std::string_view name) {
    IAssetFile* file = settings.Files().GetFileCreateIfMissing(settings.BootSetting().VoicePathForCurrentLanguage(name));
    AddFileToLoad(file);
    return file;
}

std::vector<IAssetFile*> AdvCommand::LoadFileList() const {
    std::vector<IAssetFile*> files = _files;
    for (const AdvGraphicInfoList* graphics : _graphics)
        if (const AdvGraphicInfoPtr info = graphics->Main(); info && info->File) files.push_back(info->File);
    return files;
}

void AdvCommand::LoadFiles(AdvEngine& engine) {
    _loadedFiles = LoadFileList();
    for (IAssetFile* file : _loadedFiles) engine.AssetFiles().Load(*file, this);
}

bool AdvCommand::IsFilesLoaded() const { return std::ranges::all_of(_loadedFiles, &IAssetFile::IsLoaded); }

void AdvCommand::ReleaseFiles() {
    for (IAssetFile* file : std::exchange(_loadedFiles, {})) file->RemoveReference(this);
}

std::shared_ptr<AdvCommand> AdvCommand::CreateEntityCommand(AdvEngine& engine) const {
    auto row =
        std::make_shared<StringGridRow>(_row->Grid(), _row->RowIndex(), _entity->CreateEntityStrings(engine.Param()));
    row->debugIndex = _row->debugIndex;
    row->debugInfo = _row->debugInfo;
    auto command = AdvCommandParser::CreateCommand(_id, *row, engine.DataManager().Settings());
    command->_ownRow = std::move(row);
    command->TakeOverPagePlace(*this);
    return command;
}

}  // namespace game
