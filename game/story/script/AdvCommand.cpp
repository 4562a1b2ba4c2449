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

void AdvCommand::AddGraphicListToLoad(const AdvGraphicInfoList& graphics) {
    for (const auto& info : graphics.Infos()) AddFileToLoad(info->File);
}

void AdvCommand::LoadFiles(AdvEngine& engine) {
    for (IAssetFile* file : _files) engine.AssetFiles().Load(*file, this);
}

bool AdvCommand::IsFilesLoaded() const { return std::ranges::all_of(_files, &IAssetFile::IsLoaded); }

void AdvCommand::ReleaseFiles() {
    for (IAssetFile* file : _files) file->RemoveReference(this);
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
