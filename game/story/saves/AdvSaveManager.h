// The saves of a story: the place where the reader stands, kept up to date from page to page, and slots that hold a copy
// of it. Who has a part in them tells it here.
//
//   saves->AddParticipant(*this);   // an IAdvCustomSaveDataIO, once, when the episode begins
//
// Whoever shows the story calls WriteAutoSaveData when the game is put to sleep or ends.
#pragma once

#include "engine/core/Container.h"
#include "game/story/saves/AdvSaveData.h"

namespace game {

class AdvSaveManager {
  public:
    // When the present place is kept: at the top of each page, only of labels that are marked for it, or never.
    enum class SaveType { Default, SavePoint, Disable };
    struct SaveSetting {
        int captureWidth = 256, captureHeight = 256;  // pixels of a slot's picture
        int saveMax = 9;                              // numbered slots
    };

    SaveType type = SaveType::Default;
    bool isAutoSave = true;              // the present place has a file, too
    std::string directoryName = "Save";  // of its own for each episode: "Save/story_01_01"
    std::string fileName = "save";
    SaveSetting defaultSetting;
    bool restartSubThread = false;  // after a load those that still ran begin anew; else they are over

    // The settings above count from here on.
    void Init();

    // ---- Who takes part. The scenario player goes on only when all others have their state: it comes first here, and is
    // restored by itself.
    void SetEngineParticipants(IAdvSaveParticipant& player, std::vector<IAdvSaveParticipant*> others);
    void AddParticipant(IAdvCustomSaveDataIO& participant);
    void ClearParticipants() const;  // a new story or a load begins
    void RestoreAll(const AdvSaveData& data) const;  // but for the player
    void RestorePlayer(const AdvSaveData& data) const { data.ReadGameData(std::span(_participants).first(1)); }

    // ---- The present place
    void UpdateAutoSaveData(std::string title);
    bool WriteAutoSaveData();
    AdvSaveData& CurrentAutoSaveData() { return *_currentAuto; }

    // ---- Slots. What can't be read is empty.
    AdvSaveData& AutoSaveData() { return *_auto; }  // as its file was read last
    AdvSaveData& QuickSaveData() { return *_quick; }
    std::vector<AdvSaveData>& SaveDataList() { return _slots; }
    void ReadAllSaveData();
    bool ReadAutoSaveData() { return isAutoSave && ReadSaveData(*_auto); }
    bool ReadQuickSaveData() { return ReadSaveData(*_quick); }
    bool ReadSaveData(AdvSaveData& data) const;
    // False when there is nothing to save yet or its file can't be written; the slot holds what it held before.
    bool WriteSaveData(AdvSaveData& data);
    void DeleteSaveData(AdvSaveData& data) const;
    void DeleteAllSaveData();

    // What the reader saw last, for the pictures of slots.
    void SetCaptureTexture(std::shared_ptr<const Image> picture) { _capture = std::move(picture); }

  private:
    Inject<FileIOManager> _files;
    std::vector<IAdvSaveParticipant*> _participants;
    std::vector<IAdvCustomSaveDataIO*> _customs;  // among them
    std::optional<AdvSaveData> _auto, _currentAuto, _quick;
    std::vector<AdvSaveData> _slots;
    std::shared_ptr<const Image> _capture;
};

}  // namespace game
