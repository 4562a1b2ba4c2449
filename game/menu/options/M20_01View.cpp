#include "game/menu/options/M20_01View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M20_01View::Start() {
    for (const auto& [toggle, category] :
         {std::pair(_toggleSe, SoundCategory::SYSTEM_SE), {_toggleVoice, SoundCategory::SYSTEM_VOICE}})
        toggle->value.SubscribeChanges(this, [this, category](bool on) { _model->SetHeard(category, on); });
    _toggleVoice->Clicked.Subscribe(this, [this] {
        if (_toggleVoice->IsOn()) _model->GetSoundController()->PlayTitleVoice();
    });
    _qualities->choice.SubscribeChanges(
        this, [this](const std::string& quality) { _model->SetHighQuality(quality == "high"); });
    return SceneView::Start();
}

Task<> M20_01View::PlatformOnFocus(bool) {
    ShowOptions();
    const std::vector<DeckCardStatus> cards = _cards->GetHomeCards();
    for (size_t i = 0; i < std::min(cards.size(), _homeCards.size()); ++i) _homeCards[i]->ShowCard(cards[i]);
    return {};
}

void M20_01View::ShowOptions() {
    _toggleSe->SetOn(_model->IsHeard(SoundCategory::SYSTEM_SE));
    _toggleVoice->SetOn(_model->IsHeard(SoundCategory::SYSTEM_VOICE));
    _qualities->Choose(_model->IsHighQuality() ? "high" : "low");
}

void M20_01View::OnClickDefault() {
    _model->ResetDefaults();
    ShowOptions();
}

}  // namespace game
