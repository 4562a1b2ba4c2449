// A song in a list, with the player's record. The chosen one opens and shows what it rewards, and its event.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/ScrollText.h"
#include "game/master/ColorTable.h"
#include "game/menu/live/MusicJacket.h"
#include "game/menu/live/MusicSelectService.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/UnitIcon.h"

namespace game {

class MusicCellView : public EnhCellView<MusicCellData, MusicSelectService> {
  public:
    // How high its row is. Ask the template: others are as high as they are now.
    float GetSize(const MusicCellData& song) const;

  private:
    Ref<MusicJacket> _jacket;
    Ref<UnitIcon> _emblem;
    Ref<ScrollText> _title;
    Ref<Text> _unit, _highScore, _maxCombo, _rank, _level;
    Ref<Panel> _levelGround;
    Ref<Object> _fullCombo, _perfect, _new, _eventMark;
    Ref<CanvasGroup> _chosen;
    // ---- Of the open row
    Ref<Text> _rewards, _eventName, _eventPeriod;
    Ref<Object> _rewardLine, _event;
    FIELDS(MusicCellView, (ListCell), _jacket, _emblem, _title, _unit, _highScore, _maxCombo, _rank, _level,
           _levelGround, _fullCombo, _perfect, _new, _eventMark, _chosen, _rewards, _eventName, _eventPeriod,
           _rewardLine, _event)

    void UpdateCellView() override;
    void ShowSong();
    void ShowRecord();
    void ShowChosen();

    Inject<ColorTable> _colors;
    Tween _fade;
};

}  // namespace game
