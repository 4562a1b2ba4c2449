// The music player that is heard.
#pragma once

#include "engine/audio/SoundSource.h"
#include "engine/core/Container.h"
#include "game/sound/MusicPlayer.h"

namespace game {

class StreamedMusicPlayer : public MusicPlayer {
  public:
    Task<bool> Initialize(const MusicAsset& music) override;
    void Play(std::int64_t startMs = 0) override;
    void Stop() override;
    void Pause() override;
    void BreakOff() override;
    void Resume() override;
    MusicPlayerState GetPlayerState() const override;
    std::int64_t GetLength() const override;
    int GetSamplingRate() const override;
    void UpdateMusicTime() override;
    // Where the sound system says the song is, before that is evened out for the clock.
    double GetReportedSeconds() const { return _source ? _source->ReportedSeconds() : -1; }

  private:
    Inject<Audio> _audio;
    std::shared_ptr<const Sound> _song;
    std::optional<SoundSource> _source;   // once there is a song
    std::optional<SoundSource> _sinking;  // sounds on for a moment when the song has stopped

    FIELDS(StreamedMusicPlayer, ())
};

}  // namespace game
