// Before a live: the song, the deck with its power, and the button that begins it.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/live/LiveStartModel.h"
#include "game/menu/live/MusicCellView.h"
#include "game/menu/parts/CardUI.h"
#include "game/menu/parts/DeckPicker.h"
#include "game/menu/parts/PowerNumber.h"

namespace game {

class M03_05View : public ScreenView<LiveStartModel> {
    std::vector<Ref<Picture>> _songPictures;  // for upright and for wide windows
    Ref<MusicCellView> _musicCell;
    Ref<DeckPicker> _picker;
    std::vector<Ref<CardUI>> _cards;  // the leader first, the supporter last
    Ref<PowerNumber> _power;
    Ref<Text> _songBonus, _eventBonus, _tickets, _ownedTickets, _rewards, _play;
    Ref<Object> _songBonusRow, _eventBonusRow;
    Ref<Button> _buttonLivePlay;
    FIELDS(M03_05View, (SceneView), _songPictures, _musicCell, _picker, _cards, _power, _songBonus, _eventBonus,
           _tickets, _ownedTickets, _rewards, _play, _songBonusRow, _eventBonusRow, _buttonLivePlay)
    METHODS(M03_05View, SceneView, OnClickCard, OnClickSupporter, OnHoldCard, OnClickPower, OnClickSongBonus,
            OnClickTickets, OnClickLivePlay, OnClickReturn)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;

    void Refresh();

    void OnClickCard(int place) { _model->EditDeckSlot(place); }
    void OnClickSupporter(int place) { _model->SetSupporterSlot(place); }
    Task<> OnHoldCard(int place);
    void OnClickPower() { _model->PrepareForPowerDetail(); }
    void OnClickSongBonus() { _model->ShowMusicBonusDialog(); }
    void OnClickTickets() { _model->KeepTicketCount(); }
    Task<> OnClickLivePlay();
    void OnClickReturn() { _model->ReturnOrNavigate("M03_01", {"M03_01", "M03_19"}); }
};

}  // namespace game
