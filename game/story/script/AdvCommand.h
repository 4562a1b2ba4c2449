// What one row of a scenario does. Made once, when the episode is loaded, and run as often as a thread comes past it.
//
//   class AdvCommandThread : public AdvCommand {
//     public:
//       explicit AdvCommandThread(const StringGridRow& row)
//           : AdvCommand(row), _label(ParseScenarioLabel(Arg1)) {}
//       void DoCommand(AdvEngine&) override { CurrentThread().StartSubThread(_label); }
//       ...
//   };
//   const CommandName<AdvCommandThread> start("Thread");  // as writers call it
//
// One that only does something, without columns to be checked before:
//
//   const PlainCommand endThread("EndThread", [](AdvCommand& row, AdvEngine&) { row.CurrentThread().End(); });
//
// A constructor takes the row, or the row and the AdvSettingDataManager. It reads its columns, reports words that it
// doesn't know (CheckWord), and says which files it needs: they are loaded before DoCommand. Whatever goes on for a
// while is an AdvCommandWaitBase.
#pragma once

#include "game/story/script/AdvCommandParser.h"
#include "game/story/sheets/AdvParserUtil.h"

namespace game {

class AdvEngine;
class AdvEntityData;
class AdvGraphicInfoList;
class AdvScenarioPageData;
class AdvScenarioThread;
class AdvSettingDataManager;
class IAssetFile;
class IAssetFileSettingData;

class AdvCommand : public std::enable_shared_from_this<AdvCommand> {
  public:
    explicit AdvCommand(const StringGridRow& row) : _row(&row) {}
    virtual ~AdvCommand() = default;

    // ---- The run
    virtual void DoCommand(AdvEngine& engine) = 0;
    // Asked once a frame after DoCommand: true holds the thread.
    virtual bool UpdateWait(AdvEngine&) { return false; }
    virtual void OnLanguageChanged(AdvEngine&) {}

    // The thread that runs it, while it does or is asked whether it waits.
    AdvScenarioThread& CurrentThread() const { return *_thread; }

    // ---- What the sheet's division into pages asks
    virtual bool EndsPage() const { return false; }  // the page may end behind this row
    // Behind a page's end, rows that aren't content may still join it.
    virtual bool IsPageContent() const { return false; }
    virtual bool IsIfFamily() const { return false; }  // runs inside a branch that is left out, too
    virtual std::vector<std::string_view> JumpTargetLabels() const { return {}; }
    // Commands to be put behind this one, made from the same row.
    virtual std::vector<std::string_view> GetExtraCommandIds(const AdvCommand* /*next*/) const { return {}; }
    virtual void InitWithPage(AdvScenarioPageData&) {}
    // A command made anew for a run takes over what the first one has learned from its page.
    virtual void TakeOverPagePlace(const AdvCommand& /*source*/) {}

    // ---- The row
    const StringGridRow& RowData() const { return *_row; }
    std::string_view Id() const { return _id; }  // the name under which it was made
    bool Is(std::string_view id) const { return _id == id; }
    void LogError(std::string_view message, AdvColumnName column) const;
    void LogError(std::string_view message) const { _row->LogError(message); }
    // The column that names something which other rows or sheets have put on the stage: the importer looks for it.
    virtual std::optional<AdvColumnName> TargetColumn() const { return {}; }
    // Reports a word that is none of these. An empty cell is none.
    void CheckWord(AdvColumnName column, const std::vector<std::string>& known) const {
        CheckWord(column, _row->Cell(column), known);
    }
    void CheckWord(AdvColumnName column, std::string_view word, const std::vector<std::string>& known) const;
    // The cameras of the template StoryStage.
    void CheckCamera(AdvColumnName column) const { CheckWord(column, {"SpriteCamera", "Camera"}); }
    // Reports a place in Arg4 and Arg5 that is no number: the stage would leave it out (AdvGraphicObject::SetCommandArg).
    void CheckPlace() const {
        for (const AdvColumnName column : {AdvColumnName::Arg4, AdvColumnName::Arg5}) _row->TryParseCell<float>(column);
    }

    // ---- Files
    void AddFileToLoad(IAssetFile* file) {
        if (file) _files.push_back(file);  // a row that names none has none
    }
    // By the name in a sheet, in the language that is heard. None for an empty name.
    IAssetFile* AddVoiceFileToLoad(AdvSettingDataManager& settings, std::string_view name);
    void ClearFilesToLoad() { _files.clear(), _graphics.clear(); }
    // The one of them that is seen as things stand when it is loaded.
    void AddGraphicListToLoad(const AdvGraphicInfoList& graphics) { _graphics.push_back(&graphics); }
    bool HasFilesToLoad() const { return !_files.empty() || !_graphics.empty(); }
    std::vector<IAssetFile*> LoadFileList() const;
    void LoadFiles(AdvEngine& engine);
    bool IsFilesLoaded() const;
    void ReleaseFiles();

    // ---- Parameters in its cells ("&coins")
    bool HasEntity() const { return _entity != nullptr; }
    // Which files it needs is known when it runs; ahead of the reader those of the default values are loaded.
    void SetEntity(std::shared_ptr<const AdvEntityData> entity) { _entity = std::move(entity); }
    const std::shared_ptr<const AdvEntityData>& EntityData() const { return _entity; }
    // This command with the present values, for one run.
    std::shared_ptr<AdvCommand> CreateEntityCommand(AdvEngine& engine) const;
    // Two runs of one row. With parameters it may mean something else each time.
    bool IsSameAs(const AdvCommand& other) const { return _source == other._source; }

  protected:
    std::string ParseScenarioLabel(AdvColumnName column) const {
        return AdvParserUtil::ParseScenarioLabel(*_row, column);
    }

  private:
    friend class AdvCommandParser;
    friend class AdvScenarioThread;

    const StringGridRow* _row;
    std::string_view _id;
    std::vector<IAssetFile*> _files, _loadedFiles;  // the second while it runs
    std::vector<const AdvGraphicInfoList*> _graphics;
    std::shared_ptr<const IAssetFileSettingData> _voiceSetting;  // by which its voices know the row
    std::shared_ptr<const AdvEntityData> _entity;
    std::shared_ptr<const StringGridRow> _ownRow;  // of a command made for one run
    const AdvCommand* _source = this;              // the page's own
    AdvScenarioThread* _thread = nullptr;
};

struct PlainCommand {
    using Act = void (*)(AdvCommand& row, AdvEngine& engine);
    PlainCommand(const char* name, Act act);
};

}  // namespace game
