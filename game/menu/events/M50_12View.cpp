#include "game/menu/events/M50_12View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M50_12View::PlatformOnFocus(bool isLoad) {
    _model->GetSoundController()->PlayBgm("mu_qex_eventbgm", "mu_outgame", 1);
    if (!isLoad) co_return;
    const bool isThere = co_await _model->LoadAsync();
    _root->SetActive(isThere);
    if (!isThere) co_return;
    const auto event = _model->FindEvent();
    _picture->SetAddress(event->image_id);
    _logo->SetAddress(event->logo_id);
    _period->SetText(_model->GetPeriodText(*event));
    const int place = _model->GetPlace();
    _place->Show(place);
    _place->GetObject().SetActive(place > 0);
    _unranked->GetObject().SetActive(place == 0);
    _unranked->SetText(_model->GetUnrankedText());
    _empty->SetActive(_model->GetPlayers().empty());
    _players.SetCellData(_model->GetPlayers());
}

}  // namespace game
