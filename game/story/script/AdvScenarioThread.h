// Runs a scenario, row after row. There is one main thread, which turns the pages; the command "Thread" starts others
// beside it.
//
// In each frame a thread runs commands until one of them makes it wait. Its life, phase by phase:
//
//   Label     waits until pictures and sounds are there, then finds the label and its page. A label without pages, or
//             behind its last page, runs on into the next label of the sheet; behind the last label the thread ends.
//   Page      turns the page; here the game is saved.
//   Command   takes the next row. Rows in branches that are left out (AdvIfManager) are passed over.
//   Files     waits for the row's files, then runs it.
//   Pause     waits while the scenario pauses.
//   Wait      asks the command whether it still holds the thread.
//
// Then comes the next row, the next page, or the label that a command has asked for (AdvJumpManager): a jump takes
// effect when its own row is over, and the rest of the page is not run.
#pragma once

#include "game/story/script/AdvJumpManager.h"
#include "game/story/script/AdvScenarioPageData.h"
#include "game/story/script/AdvWaitManager.h"

namespace game {

class AdvScenarioPlayer;

class AdvScenarioThread {
  public:
    // No parent: the main thread.
    AdvScenarioThread(AdvEngine& engine, std::string name, AdvScenarioThread* parent = nullptr)
        : _engine(engine), _name(std::move(name)), _parent(parent) {}
    AdvScenarioThread(const AdvScenarioThread&) = delete;

    // At the next step.
    void StartScenario(const std::string& label, int page = 0);
    // One frame of this thread and those that it started.
    void Step();
    // Stops everything, the other threads, too.
    void Clear();

    const std::string& ThreadName() const { return _name; }  // "MainThread", or the label that it started with
    bool IsMainThread() const { return !_parent; }
    bool IsPlaying() const { return _phase != Phase::Idle; }
    bool IsLoading() const { return _isLoading; }
    bool IsLoadingDeep() const;      // or one that it started
    void End() { _isEnded = true; }  // after the present command

    const AdvCommand* CurrentCommand() const { return _command.get(); }
    AdvIfManager& IfManager() { return _ifs; }
    AdvJumpManager& JumpManager() { return _jumps; }
    AdvWaitManager& WaitManager() { return _effects; }

    // ---- What its commands ask
    // A tap of this frame, until a row ends here or in a thread above: whatever comes then needs one of its own.
    bool IsInputTrig() const;
    bool IsInputTrigCustom() const;
    bool IsSkipOrInput() const;  // the reader is in a hurry
    bool IsWaitedFor() const;    // the parent stands at "WaitThread" for this thread

    // ---- Threads beside it
    void StartSubThread(const std::string& label);
    bool IsPlayingSubThread(std::string_view name) const;
    void CancelSubThread(std::string_view name);
    void SetWaitingThreadName(std::string name) { _waitingFor = std::move(name); }

    // ---- Saves: of the main thread, taken where a page begins
    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader, int32_t version);  // goes on from there; throws when it can't be read

  private:
    enum class Phase { Idle, Label, Page, Command, Files, Pause, Wait };

    // Each goes one step further. False: not before the next frame.
    bool Advance();
    bool EnterLabel();
    bool EnterPage();
    bool TakeCommand();
    bool RunCommand();
    bool WaitForCommand();
    bool LeavePage();

    void Start(AdvScenarioPlace place);
    bool FindPage();
    void EndPlay();
    void ResetOnJump();
    void PreloadNextPages();
    void PreloadFiles(std::vector<IAssetFile*> files);
    void RestartSavedSubThreads();
    int CountThreads() const;  // with all below it
    bool IsBreakCommand() const;
    bool IsInputUsed() const { return _isInputUsed || (_parent && _parent->IsInputUsed()); }
    bool IsAutoSaveOnPageTop() const;
    static std::vector<std::string> ReadSubThreads(BinaryReader& reader);
    // Calls out, where the story may be ended or started anew. False when that has happened.
    template <class Call>
    bool CallOut(Call&& call);

    AdvEngine& _engine;
    std::string _name;
    AdvScenarioThread* _parent;
    Phase _phase = Phase::Idle;
    int _run = 0;  // another number after each start or clear
    bool _isLoading = false, _isEnded = false;

    std::string _startLabel;  // by name, until it has been looked up
    AdvScenarioPlace _place;
    int _index = 0;  // of the command in the page
    bool _isPageLeftOut = false;  // by the reader's language
    std::shared_ptr<AdvCommand> _command;

    AdvIfManager _ifs;
    AdvJumpManager _jumps;
    AdvWaitManager _effects;
    std::vector<IAssetFile*> _preloaded;
    bool _isPreloadDue = false;  // at this page

    std::vector<std::shared_ptr<AdvScenarioThread>> _subThreads;
    std::vector<std::string> _savedSubThreads;
    std::string _waitingFor;
    bool _isInputUsed = false;
    int _framesWithoutWait = 0;
};

}  // namespace game
