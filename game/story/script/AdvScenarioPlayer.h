// Plays a scenario from a label to its end. The main thread does the work; here is what others may know and ask of it.
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/script/AdvScenarioThread.h"

namespace game {

class AdvScenarioPlayer : public IAdvSaveParticipant {
  public:
    int maxFilePreload = 20;  // files loaded ahead of the reader
    int preloadDeep = 5;      // jumps followed for them

    Event<AdvScenarioPlayer&> OnBeginScenario, OnEndScenario, OnPauseScenario, OnEndOrPauseScenario;
    Event<const AdvCommand&> OnBeginCommand, OnUpdatePreWaitingCommand, OnUpdateWaitingCommand, OnEndCommand;

    Ref<Object> SendMessageTarget;  // gets the messages of the command SendMessage

    void StartScenario(const std::string& label, int page = 0);
    void EndScenario();
    void Clear();
    void Step();  // one frame

    // Takes effect behind the row that runs.
    void Pause();
    void Resume() { _isPausing = false; }

    bool IsEndScenario() const { return _isEndScenario; }
    bool IsPausing() const { return _isPausing; }
    bool IsLoading() { return MainThread().IsLoadingDeep(); }
    bool IsReservedEndScenario = false;  // the main thread ends behind its present row

    AdvScenarioThread& MainThread();

    // ---- Saves. Reading goes on with the scenario; it is over when there is nothing to go on with.
    std::string SaveKey() const override { return "ScenarioPlayer"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;
    void Reset();  // before a start or a load

    // For what would be said again and again.
    void LogOnce(const std::string& message);

    // ---- The gallery lists scenes that have been seen to their end.
    void UpdateSceneGallery(const std::string& label);  // a label is entered
    void EndSceneGallery();
    const std::string& CurrentGallerySceneLabel() const { return _gallerySceneLabel; }

  private:
    Inject<AdvEngine> _engine;
    std::unique_ptr<AdvScenarioThread> _mainThread;
    bool _isEndScenario = false, _isPausing = false;
    std::string _gallerySceneLabel;
    std::set<std::string> _logged;
};

}  // namespace game
