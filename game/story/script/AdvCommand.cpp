#include "game/story/script/AdvCommand.h"

#include "engine/core/FieldText.h"
#include "engine/core/Log.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/script/AdvEntityData.h"

namespace game {

namespace {
class AdvPlainCommand : public AdvCommand {
  public:
    AdvPlainCommand(const StringGridRow& row, PlainCommand::Act act) : AdvCommand(row), _act(act) {}
    void DoCommand(AdvEngine& engine) override { _act(*this, engine); }

  private:
    PlainCommand::Act _act;
};

struct VoiceSetting : IAssetFileSettingData {
    explicit VoiceSetting(const StringGridRow& row) : row(&row) {}
    const StringGridRow* RowData() const override { return row; }
    const StringGridRow* row;
};
}  // namespace

PlainCommand::PlainCommand(const char* name, Act act) {
    AdvCommandParser::Add(name, [act](const StringGridRow& row, AdvSettingDataManager&) {
        return std::make_shared<AdvPlainCommand>(row, act);
    });
}

void AdvCommand::LogError(std::string_view message, AdvColumnName column) const {
    _row->LogError(message, _row->IndexOf(column));
}

void AdvCommand::CheckWord(AdvColumnName column, std::string_view word, const std::vector<std::string>& known) const {
    if (!word.empty() && std::ranges::find(known, word) == known.end())
        LogError(Join("There is no ", word, " here", Suggest(word, known)), column);
}

IAssetFile* AdvCommand::AddVoiceFileToLoad(AdvSettingDataManager& settings, std::string_view name) {
    if (name.empty()) return nullptr;
    if (!_voiceSetting) _voiceSetting = std::make_shared<VoiceSetting>(*_row);
    IAssetFile* file = settings.GetFile(settings.BootSetting().VoicePathForCurrentLanguage(name), _voiceSetting.get());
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
    std::shared_ptr<StringGridRow> row;
    if (_entity) {
        row = std::make_shared<StringGridRow>(_row->Grid(), _row->RowIndex(),
                                              _entity->CreateEntityStrings(engine.Param()));
        row->debugIndex = _row->debugIndex;
        row->debugInfo = _row->debugInfo;
    }
    auto command = AdvCommandParser::CreateCommand(_id, row ? *row : *_row, engine.DataManager().Settings());
    if (!_entity) command->_source = this;
    command->_ownRow = std::move(row);
    command->TakeOverPagePlace(*this);
    return command;
}

}  // namespace game
