// What the score of a live is made of, and whether it is the player's best in its song.
#pragma once

#include "game/menu/live/EventResultModel.h"

namespace game {

class ScoreChallengeResultModel : public EventResultModel {
  public:
    using EventResultModel::Record;
    // Over all levels of the song, as the event counts it.
    bool IsNewRecord() const;
};

}  // namespace game
