// The root of the story engine: boots an episode, plays it from a label, and reaches everything that a command may
// want to change.
//
//   engine.BootFromExportData(scenarios);
//   engine.StartGame();                          // goes on by itself from frame to frame
//   while (!engine.IsEndScenario()) world.Step(1 / 60.f);
//
// In each frame the interface and the page come first, then the threads.
#pragma once

#include "game/story/AdvTime.h"
#include "game/story/saves/AdvSaveManager.h"
#include "game/story/saves/AdvSystemSaveData.h"
#include "game/story/script/AdvBacklogManager.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/script/AdvGuiManager.h"
#include "game/story/script/AdvMessageWindowManager.h"
#include "game/story/script/AdvPage.h"
#include "game/story/script/AdvScenarioPlayer.h"
#include "game/story/script/AdvSelectionManager.h"
#include "game/story/script/AdvUiManager.h"
#include "game/story/sound/SoundManager.h"
#include "game/story/stage/AdvEffectManager.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/CameraManager.h"

namespace game {

class CameraController;

class AdvEngine : public Tracked {
  public:
    AdvEngine();
    ~AdvEngine();

    std::string StartScenarioLabel = "Start";
    bool isStopSoundOnStart = true;
    bool isStopSoundOnEnd = true;
    bool isClearedOnEnd = true;  // false: the last picture stays until ClearOnEnd is called
    bool isStopVoiceOnSoundStop = true;
    bool isBackGroundDownload = true;  // while the first pages are read, the files of all others come onto the device
    std::string UnitColor, DotColor;   // of wipes

    Event<> OnPreInit, OnPostInit;
    Event<AdvEngine&> OnClear;
    Event<AdvEngine&> OnChangeLanguage;  // of texts or voices
    Event<AdvEngine&> OnPageTextChange;

    // Parameters that hold the reader's languages, for rows that ask; empty: none.
    std::string languageKeyOfParam, voiceLanguageKeyOfParam;

    // ---- Boot. A new one calls off whatever was about to start.
    void BootFromExportData(const AdvImportScenarios& scenarios);
    void LoadChapter(const AdvChapterData& chapter);  // one that comes later
    bool ExitsChapter(std::string_view path) const;

    // ---- Play. All of these wait until the engine has booted and pictures and sounds are there.
    void StartGame() { StartGame(StartScenarioLabel); }
    void StartGame(const std::string& label);
    void StartSceneGallery(const std::string& label);
    void JumpScenario(const std::string& label);  // goes on there, with everything as it is
    bool ResumeScenario();                        // false: it doesn't pause
    void EndScenario() { _player->EndScenario(); }
    void ClearOnEnd();

    bool IsWaitBootLoading() const { return _isWaitBootLoading; }
    bool IsStarted() const { return _isStarted; }
    bool IsSceneGallery() const { return _isSceneGallery; }
    bool IsLoading() const { return _isWaitBootLoading || _graphics->IsLoading() || _player->IsLoading(); }
    bool IsEndScenario() const { return !IsLoading() && _player->IsEndScenario(); }
    bool IsPausingScenario() const { return _player->IsPausing(); }
    bool IsEndOrPauseScenario() const { return IsEndScenario() || IsPausingScenario(); }

    // ---- Saves. What is kept is the place where the present page began.
    // False when the story has no such place any more; it has ended then.
    Task<bool> OpenLoadGame(AdvSaveData data);
    bool QuickLoad();  // false, with the story as it is, when there is none
    bool QuickSave() { return WriteSaveData(SaveManager().QuickSaveData()); }
    bool WriteSaveData(AdvSaveData& data) { return SaveManager().WriteSaveData(data); }
    // The screen calls it when the game is put aside.
    void WriteOnQuit();
    // What belongs to all games; by itself where an episode ends.
    bool WriteSystemData() { return SystemSaveData().Write(); }
    void WriteChangedSystemParams();

    // ---- What commands reach
    AdvParamManager& Param() { return _params; }
    AdvTime& Time() const { return *_time; }
    AdvDataManager& DataManager() const { return *_data; }
    AdvScenarioPlayer& ScenarioPlayer() const { return *_player; }
    AdvPage& Page() const { return *_page; }
    AdvSelectionManager& SelectionManager() const { return *_selections; }
    AdvUiManager& UiManager() const { return *_ui; }
    AdvMessageWindowManager& MessageWindowManager() const { return *_windows; }
    AdvBacklogManager& BacklogManager() const { return *_backlog; }
    AdvGuiManager& GuiManager() const { return *_gui; }
    AdvConfig& Config() const { return *_config; }
    AdvSaveManager& SaveManager() const { return *_saves; }
    AdvSystemSaveData& SystemSaveData() const { return *_system; }
    AssetFileManager& AssetFiles() const { return *_files; }
    SoundManager& Sound() const { return *_sound; }
    AdvGraphicManager& GraphicManager() const { return *_graphics; }
    AdvEffectManager& EffectManager() const { return *_effects; }
    CameraManager& Cameras() const { return *_cameras; }

  private:
    void Step();
    void ClearEngineState(bool isStoppingSound);
    void ApplyLanguageParams();
    void ApplyVolumes();
    void HandleLanguageChanged();
    Task<> StartGameRoutine(std::string label, CancelToken token);
    Task<> StartScenarioLabelRoutine(std::string label, CancelToken token);

    Inject<AdvTime> _time;
    Inject<AdvDataManager> _data;
    Inject<AdvScenarioPlayer> _player;
    Inject<AdvPage> _page;
    Inject<AdvSelectionManager> _selections;
    Inject<AdvUiManager> _ui;
    Inject<AdvMessageWindowManager> _windows;
    Inject<AdvBacklogManager> _backlog;
    Inject<AdvGuiManager> _gui;
    Inject<AdvConfig> _config;
    Inject<AdvSaveManager> _saves;
    Inject<AdvSystemSaveData> _system;
    Inject<AssetFileManager> _files;
    Inject<SoundManager> _sound;
    Inject<AdvGraphicManager> _graphics;
    Inject<AdvEffectManager> _effects;
    Inject<CameraManager> _cameras;
    Inject<CameraController> _artistsCamera;

    // The parameters' part in a save: of one game, or of all.
    struct AdvParamSave : IAdvSaveParticipant {
        AdvParamManager& params;
        AdvParamFileType type;
        AdvParamSave(AdvParamManager& params, AdvParamFileType type) : params(params), type(type) {}
        std::string SaveKey() const override { return "ParamManagerIoInerface"; }
        void OnWrite(BinaryWriter& writer) override { params.Write(writer, type); }
        void OnRead(BinaryReader& reader) override { params.Read(reader, type); }
    };
    AdvParamManager _params;
    AdvParamSave _gameParams{_params, AdvParamFileType::Default}, _systemParams{_params, AdvParamFileType::System};
    bool _isWaitBootLoading = true, _isStarted = false, _isSceneGallery = false;
    CancelSource _start;  // what is about to start
};

}  // namespace game
