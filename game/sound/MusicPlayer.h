// Plays the song of one play and keeps its music time.
#pragma once

#include "engine/core/Component.h"
#include "game/Game.h"
#include "game/sound/MusicAsset.h"
#include "game/sound/MusicClock.h"

namespace game {

enum class MusicPlayerState { Unknown, Stop, Prep, Playing, Pause, PlayEnd, Error };

class MusicPlayer : public Component {
  public:
    // Read by everything that follows the music.
    MusicClock clock;

    // Prepares the song and sets the clock's tempo map. False when it can't be played.
    virtual Task<bool> Initialize(const MusicAsset& music) = 0;
    virtual void Play(std::int64_t startMs = 0) = 0;
    virtual void Stop() = 0;
    virtual void Pause() = 0;
    virtual void BreakOff() { Pause(); }  // a pause that is heard as a failure
    virtual void Resume() = 0;
    virtual MusicPlayerState GetPlayerState() const = 0;
    virtual std::int64_t GetLength() const = 0;  // milliseconds
    virtual int GetSamplingRate() const = 0;

    // Sets the clock to the moment that the player hears now. Once a frame.
    virtual void UpdateMusicTime() = 0;
};

}  // namespace game
