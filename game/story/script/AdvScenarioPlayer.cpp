#include "game/story/script/AdvScenarioPlayer.h"

#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvScenarioPlayer>(); });

AdvScenarioThread& AdvScenarioPlayer::MainThread() {
    if (!_mainThread) _mainThread = std::make_unique<AdvScenarioThread>(*_engine, "MainThread");
    return *_mainThread;
}

void AdvScenarioPlayer::Reset() {
    _isPausing = _isEndScenario = IsReservedEndScenario = false;
    Clear();
    OnBeginScenario(*this);
}

void AdvScenarioPlayer::StartScenario(const std::string& label, int page) {
    Reset();
    MainThread().StartScenario(label, page);
}

void AdvScenarioPlayer::EndScenario() {
    OnEndScenario(*this);
    OnEndOrPauseScenario(*this);
    if (_engine->isClearedOnEnd) _engine->ClearOnEnd();
    Clear();
    _isEndScenario = true;
}

void AdvScenarioPlayer::Clear() {
    MainThread().Clear();
    _gallerySceneLabel.clear();
}

void AdvScenarioPlayer::Step() { MainThread().Step(); }

void AdvScenarioPlayer::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(2);  // version
    MainThread().Write(writer);
    writer.WriteText(_gallerySceneLabel);
    writer.WriteBool(false);  // the page's beginning runs again
}

void AdvScenarioPlayer::OnRead(BinaryReader& reader) {
    const int version = ReadVersion(reader, 2);
    MainThread().Read(reader, version);
    _gallerySceneLabel = reader.ReadText();
}

void AdvScenarioPlayer::LogOnce(const std::string& message) {
    if (_logged.insert(message).second) AppLog::Error(message);
}

void AdvScenarioPlayer::Pause() {
    _isPausing = true;
    OnPauseScenario(*this);
    OnEndOrPauseScenario(*this);
}

void AdvScenarioPlayer::UpdateSceneGallery(const std::string& label) {
    if (label == _gallerySceneLabel || !_engine->DataManager().Settings().SceneGallery().Contains(label)) return;
    if (!_gallerySceneLabel.empty())
        AppLog::Error(AdvErrorMessageText::Format(AdvErrorMessageId::UpdateSceneLabel, _gallerySceneLabel, label));
    _gallerySceneLabel = label;
}

void AdvScenarioPlayer::EndSceneGallery() {
    if (_gallerySceneLabel.empty()) AppLog::Error(AdvErrorMessageText::Format(AdvErrorMessageId::EndSceneGallery));
    else _engine->SystemSaveData().GalleryData.AddSceneLabel(std::exchange(_gallerySceneLabel, {}));
}

}  // namespace game
