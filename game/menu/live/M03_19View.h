// The songs of the events that are on, and new ones.
#pragma once

#include "game/menu/live/EventMusicSelectModel.h"
#include "game/menu/live/M03_01View.h"

namespace game {

class M03_19View : public M03_01View {
    FIELDS(M03_19View, (M03_01View))

    MusicSelectModel& Songs() const override { return *_eventSongs; }

    Inject<EventMusicSelectModel> _eventSongs;
};

}  // namespace game
