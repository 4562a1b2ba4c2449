#include "game/menu/gacha/M12_16View.h"

namespace game {

Task<> M12_16View::PlatformOnFocus(bool) {
    _model->Load();
    for (const RevealCard& card : _model->Cards()) _pictures.push_back(Pictures::Load(card.picture));
    return {};
}

void M12_16View::ShowCard() {
    if (!_model->HasCard()) {
        Finish();
        return;
    }
    const RevealCard& card = _model->Card();
    _hasSpoken = false;
    _card->Show(card.picture);
    _mosaic->SetAddress(card.picture);
    _light->SetAddress(card.picture);
    SetMosaic(0);
    _unitLogo->SetAddress(card.unitPicture);
    _title->ShowNames(card.id, 0);
    _new->SetActive(card.isNew);
    _rare->SetActive(card.isRare);
    _toNew->SetActive(_model->HasNewAhead());
    _toEnd->SetActive(!_model->HasNewAhead());
    _gachaAnimator->SetValue("IsPromotion", _model->HidesRare());
    _gachaAnimator->SetValue("IsFirst", card.isNew);
    _gachaAnimator->SetValue("IsSR", card.isRare);
    _gachaAnimator->Play("GachaCardEntry");
}

// Shows the card at once; then the next one.
void M12_16View::OnClickSkip() {
    if (_isFinished || !_model->HasCard()) return;
    if (_gachaAnimator->StateName().starts_with("GachaCardWaitTap")) {
        _gachaAnimator->SetTrigger("Tapped");
        FallSilent();
        _model->PlayTap();
    } else if (_gachaAnimator->IsIn("Out")) {
        _model->PlayTap();
        OnCardEnd();
    } else {
        _gachaAnimator->Play("GachaCardWaitTap");
        Speak();
    }
}

void M12_16View::OnClickSkipTillNextFirst() {
    if (_isFinished || !_model->HasCard()) return;
    FallSilent();
    _model->NextNew();
    ShowCard();
}

void M12_16View::OnCardEnd() {
    _model->Next();
    ShowCard();
}

Task<> M12_16View::Finish() {
    if (std::exchange(_isFinished, true)) co_return;
    _gachaAnimator->speed = 0;  // its next moments would tell of a card that isn't there
    co_await _model->GoOnToAsync("M12_09");
}

void M12_16View::Speak() {
    if (std::exchange(_hasSpoken, true)) return;
    const RevealCard& card = _model->Card();
    _model->GetSoundController()->PlayVoice(card.voice);
    _textSRVoiceLine->Say(card.artist, card.line);
    _card->FollowVoice();
}

void M12_16View::FallSilent() {
    _model->GetSoundController()->StopAllVoice();
    _textSRVoiceLine->Say("", "");
}

void M12_16View::SetMosaic(int squares) {
    _mosaic->SetSquares(squares);
    _card->GetObject().SetActive(squares == 0);
}

void M12_16View::PlaySe(const std::string& cue) { _model->GetSoundController()->PlaySe(cue, "se_outgame"); }

void M12_16View::Shake(Vec2 strength, int swings) {
    _shakeRoot->transform.SetAnchoredPosition({0, 0});
    TweenShake(*_shakeRoot, strength, 0.35f, swings);
}

}  // namespace game
