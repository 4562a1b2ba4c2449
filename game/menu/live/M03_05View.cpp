#include "game/menu/live/M03_05View.h"

#include <cmath>

#include "engine/ui/BusyButton.h"
#include "game/menu/parts/BonusText.h"

namespace game {

Task<> M03_05View::Start() {
    _picker->Changed.Subscribe(this, [this] { Refresh(); });
    return SceneView::Start();
}

Task<> M03_05View::PlatformOnFocus(bool isLoad) {
    const bool hasSupporter = co_await _model->EnsureSupporterAsync();
    if (isLoad) {
        _model->PrepareScreen();
        _musicCell->SetData(_model->MusicCell());
        if (const auto music = _model->GetClientMaster().AssetMusic.Get(_model->Record().musicId))
            for (const auto& picture : _songPictures) picture->SetAddress(music->icon_s);
        _picker->Show();
    }
    Refresh();
    if (hasSupporter) _model->PlayMusicPreview();
}

void M03_05View::Refresh() {
    _model->RefreshDeck();
    const auto& cards = _model->DeckCards();
    for (size_t i = 0; i < std::min(_cards.size(), cards.size()); ++i) _cards[i]->ShowCard(cards[i]);

    const DeckPower& power = _model->Power();
    _power->Show(power.Total());
    const auto showBonus = [this](Object& row, Text& text, std::optional<int> rate) {
        row.SetActive(rate.has_value());
        text.SetText(LitBonusText(*_model, std::round(rate.value_or(0) / 10.0)));
    };
    showBonus(*_songBonusRow, *_songBonus, power.songBonusRate);
    showBonus(*_eventBonusRow, *_eventBonus, power.eventPointBonusRate);

    const int tickets = _model->Record().ticketCount;
    _tickets->SetText(_model->GetText("UI_TEXT_M03_05_28", TextArguments{tickets}));
    _ownedTickets->SetText(_model->GetText("UI_TEXT_M03_05_29", TextArguments{_model->GetOwnedTicketCount()}));
    _rewards->SetText(_model->GetText("UI_TEXT_M03_05_27_02", TextArguments{tickets + 1}));
    _play->SetText(_model->GetText(tickets > 0 ? "UI_TEXT_M03_05_30" : "UI_TEXT_M03_05_31"));
}

Task<> M03_05View::OnHoldCard(int place) {
    co_await _model->OpenCardAsync(place);
    Refresh();
}

Task<> M03_05View::OnClickLivePlay() {
    const BusyButton busy(*_buttonLivePlay);
    if (!co_await _model->StartLiveAsync()) Refresh();
}

}  // namespace game
