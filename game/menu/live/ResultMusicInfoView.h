// The song that was played, on the screens after it.
//
//   <ResultMusicInfo at="bottom wide" size="-96 112"/>
#pragma once

#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "game/app/ScrollText.h"
#include "game/master/ColorTable.h"
#include "game/master/MasterUtility.h"
#include "game/menu/live/MusicJacket.h"
#include "game/menu/parts/UnitIcon.h"
#include "game/play/LiveSessionRecord.h"

namespace game {

class ResultMusicInfoView : public CanvasItem {
    Ref<MusicJacket> _jacket;
    Ref<ScrollText> _title;
    Ref<UnitIcon> _emblem;
    Ref<Text> _unit, _level;
    Ref<Panel> _levelGround;
    FIELDS(ResultMusicInfoView, (), _jacket, _title, _emblem, _unit, _level, _levelGround)

    void Wake() override;
    void OnEnable() override { _title->StartScroll(); }

    Inject<LiveSessionRecord> _live;
    Inject<MasterUtility> _texts;
    Inject<ColorTable> _colors;
};

}  // namespace game
