#include "game/menu/live/MusicCellView.h"

#include "engine/core/Log.h"
#include "engine/data/Format.h"

namespace game {

void MusicCellView::UpdateCellView() {
    ShowSong();
    ShowRecord();
    ShowChosen();
}

float MusicCellView::GetSize(const MusicCellData& song) const {
    float height = GetObject().transform.SizeDelta().y;
    if (song.isSelected) height += _rewardLine->transform.SizeDelta().y;
    if (song.isSelected && !song.eventName.empty()) height += _event->transform.SizeDelta().y;
    return height;
}

void MusicCellView::ShowChosen() {
    if (Data().isSelected) _title->StartScroll();
    const float alpha = Data().isSelected ? 1.f : 0.f;
    _fade.Kill();
    if (IsInUse()) _fade = TweenFade(_chosen->GetObject(), alpha, 0.2f);
    else _chosen->SetAlpha(alpha);  // shows another song now
}

void MusicCellView::ShowSong() {
    _jacket->Show(Data().musicId);
    _title->StopScroll();
    _title->SetText(Data().title);
    _emblem->Show(Data().unitId);
    _unit->SetText(Data().unitName);
    _new->SetActive(Data().isNew);
    _eventMark->SetActive(!Data().eventName.empty());
    _event->SetActive(!Data().eventName.empty());
    _eventName->SetText(Data().eventName);
    _eventPeriod->SetText(Data().eventPeriod);
}

void MusicCellView::ShowRecord() {
    MusicCellData song = Data();
    _model->UpdateMusicCell(song, song.gameLevel);
    _level->SetText(*Format("{0:00}", song.level));
    _levelGround->SetColor(_colors->GetMusicLevelColor(GameUtility::GetGameLevelIndex(song.gameLevel)));
    _rank->SetText(song.rank);
    if (!song.rank.empty()) _rank->SetLower(Theme::Get().FindColor("rank-" + song.rank));
    _highScore->SetText(std::to_string(song.highScore));
    _maxCombo->SetText(std::to_string(song.maxCombo));
    _rewards->SetText(Join(song.rewardCount, " / ", MusicSelectService::rewardsOfSong));
    _fullCombo->SetActive(song.isFullCombo && !song.isPerfect);
    _perfect->SetActive(song.isPerfect);
}

}  // namespace game
