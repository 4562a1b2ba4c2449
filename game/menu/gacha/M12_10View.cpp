#include "game/menu/gacha/M12_10View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M12_10View::PlatformOnFocus(bool) {
    _model->Prepare();
    _model->SetBackground(Theme::Get().FindColor("night"));
    _screen->SetAddress(_model->Banner());
    return {};
}

void M12_10View::PlatformOnEnable() {
    _model->GetSoundController()->PlayBgm("se_gacha_cityambient_lp", "se_outgame", 1);
    _model->FadeInAsync(0.5f);
}

void M12_10View::PlatformOnAnimInCompleted() {
    _gachaAnimator->SetValue("GuaranteedPattern", _model->GetOmen());
    _gachaAnimator->SetValue("SpotlightCount", std::min(_model->CardCount(), int(_spotlights.size())));
    _gachaAnimator->Play("EntryClubStage");
}

void M12_10View::OnClickNext() {
    if (_isOpened) {
        if (_isSkippable) Skip();
        return;
    }
    _isOpened = true;
    _gachaAnimator->SetTrigger("Tapped");
    SoundController& sound = *_model->GetSoundController();
    sound.PlaySe("se_gacha_tap", "se_system");
    sound.PlayBgm("mu_qex_roulettesbgm10", "mu_outgame", 1);
}

// In a flash of light.
Task<> M12_10View::Skip() {
    _isSkippable = false;
    ChangeBackgroundColor();
    _skipEffect->SetActive(true);
    co_await Delay(150, DestroyToken());
    Leave();
}

Task<> M12_10View::Leave() {
    if (std::exchange(_isLeaving, true)) co_return;
    _isSkippable = false;
    co_await _model->GoOnToAsync("M12_16");
}

void M12_10View::TurnOnTheRight(int spotlight) {
    const bool isRainbow = _model->IsRainbow(spotlight);
    _spotlights[size_t(spotlight)]->TurnOn(isRainbow);
    PlaySe(isRainbow ? "se_spotlight_rainbow" : "se_spotlight");
}

void M12_10View::PlaySe(const std::string& cue) { _model->GetSoundController()->PlaySe(cue, "se_outgame"); }

}  // namespace game
