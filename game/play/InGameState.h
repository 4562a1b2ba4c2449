// Where a play stands.
#pragma once

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

enum class InGameState {
    Initializing,
    Idle,          // a stage can be loaded
    FailedToPlay,  // for good
    Loading,
    ReadyToPlay,  // the song is introduced, then a short wait
    Preparation,  // until the music is heard
    Play,
    Pause,
    BackToPlay,  // counts down
    PlayEnd,     // GameClear follows in the next frame
    GameClear,   // for good
    PlayFail,    // GameOver follows in the next frame
    GameOver,    // until the player continues
    Seek,
    OptionPreview,  // the calibration plays a few bars round and round
};
ENUM_NAMES(InGameState, Initializing, Idle, FailedToPlay, Loading, ReadyToPlay, Preparation, Play, Pause, BackToPlay,
           PlayEnd, GameClear, PlayFail, GameOver, Seek, OptionPreview)

}  // namespace game
