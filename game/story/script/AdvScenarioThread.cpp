#include "game/story/script/AdvScenarioThread.h"

#include "game/AppLog.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

namespace {
constexpr int mostStepsOfFrame = 3000;  // about a thousand rows
constexpr int mostFramesWithoutWait = 100;
constexpr int mostThreads = 30;
}  // namespace

// ---- A frame

void AdvScenarioThread::Step() {
    _isInputUsed = false;
    int steps = 0;
    while (steps < mostStepsOfFrame && Advance()) ++steps;
    _framesWithoutWait = steps < mostStepsOfFrame ? 0 : _framesWithoutWait + 1;
    if (_framesWithoutWait == mostFramesWithoutWait) {
        const std::string& label = _place.label ? _place.label->ScenarioLabel() : _startLabel;
        _engine.ScenarioPlayer().LogOnce("The rows at *" + label +
                                         " run in a circle and wait for nobody: they end here");
        EndPlay();
    }

    for (size_t i = 0; i < _subThreads.size(); ++i) {
        const auto thread = _subThreads[i];  // it may be cancelled meanwhile
        thread->Step();
    }
    std::erase_if(_subThreads, [](const auto& thread) {
        if (!thread->IsPlaying()) thread->Clear();
        return !thread->IsPlaying();
    });
}

bool AdvScenarioThread::Advance() {
    switch (_phase) {
        case Phase::Idle: return false;
        case Phase::Label: return EnterLabel();
        case Phase::Page: return EnterPage();
        case Phase::Command: return TakeCommand();
        case Phase::Files: return RunCommand();
        case Phase::Pause:
            if (_engine.ScenarioPlayer().IsPausing()) return false;
            _phase = Phase::Wait;
            return true;
        case Phase::Wait: return WaitForCommand();
    }
    return false;
}

template <class Call>
bool AdvScenarioThread::CallOut(Call&& call) {
    const int run = _run;
    const auto command = _command;
    if (command) command->_thread = this;
    Guarded(command ? command->Id() : "the page", call);  // one failing row never stops a story
    if (command) command->_thread = nullptr;
    return run == _run;
}

// ---- Labels

void AdvScenarioThread::StartScenario(const std::string& label, int page) {
    Start({nullptr, std::max(page, 0)});
    _startLabel = label;
}

void AdvScenarioThread::Start(AdvScenarioPlace place) {
    ++_run;
    _phase = Phase::Label;
    _place = place;
    _startLabel.clear();
    _command = nullptr;
    _isEnded = false;
}

bool AdvScenarioThread::EnterLabel() {
    if (_engine.IsLoading()) return false;
    // The reader has chosen where to go in the meantime.
    if (!_jumps.Label().empty() && _jumps.Label() != _startLabel) {
        _ifs.Clear();  // those of a return
        StartScenario(_jumps.Label());
    }
    if (!_startLabel.empty()) {
        _place.label = _engine.DataManager().FindScenarioLabelData(_startLabel);
        if (!_place.label)
            AppLog::Error(AdvErrorMessageText::Format(AdvErrorMessageId::NotFoundScnarioLabel, _startLabel));
    }
    ResetOnJump();
    RestartSavedSubThreads();
    if (_place.label) _engine.ScenarioPlayer().UpdateSceneGallery(_place.label->ScenarioLabel());
    return FindPage();
}

bool AdvScenarioThread::FindPage() {
    while (_place.label && !_place.label->GetPageData(_place.page)) {
        _ifs.IsResumeAfterOldSave = false;
        _place = {_place.label->NextLabelData};
        if (_place.label) _engine.ScenarioPlayer().UpdateSceneGallery(_place.label->ScenarioLabel());
    }
    _phase = Phase::Page;
    if (!_place.label) EndPlay();
    return true;
}

void AdvScenarioThread::ResetOnJump() {
    _isLoading = false;
    _jumps.ClearOnJump();
    _ifs.Clear();
    PreloadFiles({});
}

void AdvScenarioThread::EndPlay() {
    ++_run;
    _phase = Phase::Idle;
    if (IsMainThread()) _engine.ScenarioPlayer().EndScenario();
}

void AdvScenarioThread::Clear() {
    ++_run;
    _phase = Phase::Idle;
    if (_command) _command->ReleaseFiles();
    _command = nullptr;
    _waitingFor.clear();
    _savedSubThreads.clear();
    for (const auto& thread : std::exchange(_subThreads, {})) thread->Clear();
    ResetOnJump();
    _effects.Clear();
    _jumps.Clear();
}

// ---- Pages

bool AdvScenarioThread::EnterPage() {
    AdvScenarioPageData& page = *_place.label->GetPageData(_place.page);
    _isPreloadDue = true;
    if (IsMainThread() && !CallOut([&] { _engine.Page().BeginPage(page); })) return true;
    // Its branches still open and close, for pages behind it may stand between them.
    _isPageLeftOut = page.IsSkipPageByLanguage();

    _index = _place.command ? page.IndexOf(*_place.command) : 0;
    if (_ifs.IsResumeAfterOldSave) _index = page.GetIfSkipCommandIndex(_index);
    // A return may come into the middle of a page: loaded from its top, the call would run again.
    if (_index == 0 && !_isPageLeftOut && IsAutoSaveOnPageTop()) _engine.Page().UpdateAutoSaveData();
    _engine.WriteChangedSystemParams();
    _phase = Phase::Command;
    return true;
}

bool AdvScenarioThread::IsAutoSaveOnPageTop() const {
    const AdvSaveManager::SaveType type = _engine.SaveManager().type;
    if (!IsMainThread() || _engine.IsSceneGallery() || type == AdvSaveManager::SaveType::Disable) return false;
    return type == AdvSaveManager::SaveType::Default || (_place.page == 0 && _place.label->IsSavePoint());
}

// Not before the page's first rows have said what everybody wears.
void AdvScenarioThread::PreloadNextPages() {
    if (!std::exchange(_isPreloadDue, false)) return;
    const AdvScenarioPlayer& player = _engine.ScenarioPlayer();
    PreloadFiles(_place.label->MakePreloadFileList(_engine.DataManager(), _place.page, player.maxFilePreload,
                                                   player.preloadDeep));
}

void AdvScenarioThread::PreloadFiles(std::vector<IAssetFile*> files) {
    for (IAssetFile* file : files) _engine.AssetFiles().Preload(*file, this);
    for (IAssetFile* file : _preloaded)
        if (std::ranges::find(files, file) == files.end()) file->RemoveReference(this);
    _preloaded = std::move(files);
}

bool AdvScenarioThread::LeavePage() {
    _command = nullptr;
    if (IsMainThread() && !CallOut([&] { _engine.Page().EndPage(); })) return true;
    if (!IsBreakCommand()) {
        ++_place.page;
        _place.command = nullptr;
        return FindPage();
    }
    if (IsMainThread() && _engine.ScenarioPlayer().IsReservedEndScenario) {
        _engine.ScenarioPlayer().EndScenario();
    } else if (_jumps.Return()) {
        _ifs.Restore(_jumps.Return()->blocks);
        Start(_jumps.Return()->returnTo);
    } else if (_jumps.IsReserved()) {
        StartScenario(_jumps.Label());
    } else {
        EndPlay();
    }
    return true;
}

// ---- Commands

bool AdvScenarioThread::TakeCommand() {
    _command = _place.label->GetPageData(_place.page)->GetCommand(_index);
    if (!_command) return LeavePage();
    if ((_isPageLeftOut && !_command->IsIfFamily()) || _ifs.CheckSkip(*_command)) {
        ++_index;
        return true;
    }
    // Two threads may run the same row at once: what it does for one of them must not end it for the other.
    const bool isShared = !IsMainThread() && !_command->Id().empty();
    if (_command->HasEntity() || isShared) _command = _command->CreateEntityCommand(_engine);
    _command->LoadFiles(_engine);
    if (_command->HasFilesToLoad()) PreloadNextPages();
    _phase = Phase::Files;
    return true;
}

bool AdvScenarioThread::RunCommand() {
    _isLoading = !_command->IsFilesLoaded();
    if (_isLoading) return false;
    const auto command = _command;
    const bool goesOn = CallOut([&] {
        _engine.ScenarioPlayer().OnBeginCommand(*command);
        command->DoCommand(_engine);
    });
    command->ReleaseFiles();
    if (goesOn) _phase = Phase::Pause;
    return true;
}

bool AdvScenarioThread::WaitForCommand() {
    const auto command = _command;
    bool isWaiting = false;
    const bool goesOn = CallOut([&] {
        _engine.ScenarioPlayer().OnUpdatePreWaitingCommand(*command);
        isWaiting = command->UpdateWait(_engine);
        if (isWaiting) _engine.ScenarioPlayer().OnUpdateWaitingCommand(*command);
        else _engine.ScenarioPlayer().OnEndCommand(*command);
    });
    if (!goesOn) return true;
    if (isWaiting) {
        PreloadNextPages();
        return false;
    }
    _isInputUsed = true;  // what runs next needs a tap of its own
    if (IsBreakCommand()) return LeavePage();
    ++_index;
    _phase = Phase::Command;
    return true;
}

bool AdvScenarioThread::IsBreakCommand() const {
    return _isEnded || _jumps.IsReserved() || (IsMainThread() && _engine.ScenarioPlayer().IsReservedEndScenario);
}

bool AdvScenarioThread::IsInputTrig() const { return !IsInputUsed() && _engine.UiManager().IsInputTrig; }
bool AdvScenarioThread::IsInputTrigCustom() const { return !IsInputUsed() && _engine.UiManager().IsInputTrigCustom; }
bool AdvScenarioThread::IsSkipOrInput() const { return _engine.Page().CheckSkip() || IsInputTrig(); }
bool AdvScenarioThread::IsWaitedFor() const { return _parent && _parent->_waitingFor == _name; }

// ---- Threads beside it

bool AdvScenarioThread::IsLoadingDeep() const {
    return _isLoading || std::ranges::any_of(_subThreads, [](const auto& thread) { return thread->IsLoadingDeep(); });
}

int AdvScenarioThread::CountThreads() const {
    int count = 1;
    for (const auto& thread : _subThreads) count += thread->CountThreads();
    return count;
}

void AdvScenarioThread::StartSubThread(const std::string& label) {
    if (_engine.ScenarioPlayer().MainThread().CountThreads() >= mostThreads) {
        _engine.ScenarioPlayer().LogOnce("The thread *" + label + " isn't started: there are too many already");
        return;
    }
    _subThreads.push_back(std::make_shared<AdvScenarioThread>(_engine, label, this));
    _subThreads.back()->StartScenario(label);
}

bool AdvScenarioThread::IsPlayingSubThread(std::string_view name) const {
    const auto found =
        std::ranges::find(_subThreads, name, [](const auto& thread) { return std::string_view(thread->_name); });
    return found != _subThreads.end() && (*found)->IsPlaying();
}

void AdvScenarioThread::CancelSubThread(std::string_view name) {
    std::erase_if(_subThreads, [&](const auto& thread) {
        if (thread->_name != name) return false;
        thread->Clear();
        return true;
    });
}

void AdvScenarioThread::RestartSavedSubThreads() {
    for (const std::string& label : std::exchange(_savedSubThreads, {}))
        if (_engine.SaveManager().restartSubThread) StartSubThread(label);
}

// ---- Saves

void AdvScenarioThread::Write(BinaryWriter& writer) const {
    AdvIfManager::Write(writer, _ifs.OpenBlocks());
    _jumps.Write(writer, _engine.DataManager());
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(_subThreads.size()));
    for (const auto& thread : _subThreads) writer.WriteText(thread->_name);
    writer.WriteText(_place.label ? _engine.DataManager().NameForSaves(*_place.label) : "");
    writer.WriteInt(_place.page);
}

std::vector<std::string> AdvScenarioThread::ReadSubThreads(BinaryReader& reader) {
    ReadVersion(reader);
    std::vector<std::string> names(size_t(reader.ReadCount()));
    for (std::string& name : names) name = reader.ReadText();
    return names;
}

void AdvScenarioThread::Read(BinaryReader& reader, int32_t version) {
    // Version 0 had no branches, version 1 no other threads.
    std::optional<AdvIfManager::Blocks> blocks;
    if (version >= 1) blocks = AdvIfManager::Read(reader);
    AdvJumpManager jumps;
    jumps.Read(reader, _engine.DataManager());
    auto subThreads = version >= 2 ? ReadSubThreads(reader) : std::vector<std::string>();
    const std::string label = reader.ReadText();
    const int32_t page = reader.ReadInt();
    AdvScenarioLabelData* place = _engine.DataManager().FindScenarioLabelData(label);
    if (!place) throw BinaryError(AdvErrorMessageText::Format(AdvErrorMessageId::NotFoundScnarioLabel, label));
    if (!place->GetPageData(page)) throw BinaryError(Join("*", label, " has no page ", page, " any more"));

    StartScenario(label, page);
    if (blocks) _ifs.Restore(std::move(*blocks));
    else _ifs.BeginOldSaveResume();
    _jumps = std::move(jumps);
    _savedSubThreads = std::move(subThreads);
}

}  // namespace game
