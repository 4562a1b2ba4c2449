#include "game/menu/debug/VibrationTestModel.h"

#include "engine/core/Workers.h"
#include "game/AppLog.h"
#include "game/Installer.h"
#include "game/master/ClientMaster.h"
#include "game/play/StageData.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<VibrationTestModel>(); });

static std::vector<MusicAsset> ReadSongs(const std::vector<std::string>& stages) {
    std::vector<MusicAsset> songs;
    for (const std::string& address : stages) try {
            if (const auto stage = StageData::Load(address); stage->music) songs.push_back(*stage->music);
        } catch (const std::exception& error) {
            AppLog::Error("A song is missing: ", error.what());
        }
    return songs;
}

Task<std::vector<MusicAsset>> VibrationTestModel::LoadSongsAsync() {
    std::vector<std::string> stages;
    for (const auto& song : _clientMaster->AssetMusic.GetAll()) stages.push_back(song->level_1);
    Task<std::vector<MusicAsset>> reading = Workers::Compute([stages = std::move(stages)] { return ReadSongs(stages); });
    co_return co_await reading;
}

void VibrationTestModel::StartPulses(int count, int intervalMs) {
    if (_remainingPulses > 0) return;
    _remainingPulses = count;
    _intervalMs = intervalMs;
    Pulse();
}

void VibrationTestModel::Tick(float seconds) {
    if (_remainingPulses <= 0) return;
    _elapsedSeconds += seconds;
    if (int(_elapsedSeconds * 1000) < _intervalMs) return;
    _elapsedSeconds -= float(_intervalMs) / 1000;
    Pulse();
}

void VibrationTestModel::Pulse() {
    --_remainingPulses;
    _vibration->Vibrate(VibrationKind::Tap);
}

}  // namespace game
