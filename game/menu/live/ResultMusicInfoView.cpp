#include "game/menu/live/ResultMusicInfoView.h"

#include "engine/data/Format.h"

namespace game {

void ResultMusicInfoView::Wake() {
    _jacket->Show(_live->musicId);
    _title->SetText(_live->musicName);
    _emblem->Show(_live->unitId);
    _unit->SetText(_live->unitName);
    const int level = GameUtility::GetGameLevelIndex(_live->gameLevel);
    _level->SetText(*Format("{0}  {1:00}", _texts->GetMusicLevelName(level), _live->musicLevel));
    _levelGround->SetColor(_colors->GetMusicLevelColor(level));
}

}  // namespace game
