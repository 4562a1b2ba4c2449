#include "game/menu/growth/GrowthResultView.h"

namespace game {

Task<> GrowthResultView::PlatformOnFocus(bool) {
    _card->Show(_model->Before().cardId, _model->Before().rank);
    _changes = Changes();
    _isCheered = false;
    for (size_t i = 0; i < _numbers.size(); ++i) {
        _before[i]->SetText(*Format("{0:#,0}", _changes[i].before));
        ShowNumber(i, _changes[i].before);
    }
    _grown->SetActive(HasGrown());
    _onTheWay->GetObject().SetActive(!HasGrown());
    _onTheWay->SetText(
        _model->GetText("UI_TEXT_EXP_GAINED", TextArguments{*Format("{0:#,0}", _model->GainedExperience())}));
    for (const auto& button : _buttons) button->SetInteractable(false);  // nobody leaves before it is told
    ShowMore();
    return {};
}

void GrowthResultView::ShowNumber(size_t place, int number) {
    const std::string text = *Format("{0:#,0}", number);
    const bool isMore = number > _changes[place].before;
    _numbers[place]->SetText(isMore ? _model->GetText("UI_COLOR_POSITIVE", TextArguments{text}) : text);
}

// Whoever speaks has gone with the screen.
void GrowthResultView::OnDisable() {
    ResultView::OnDisable();
    _model->GetSoundController()->StopAllVoice();
}

void GrowthResultView::PlayLevelUpSE() {
    if (!HasGrown() || std::exchange(_isCheered, true)) return;
    PlaySe("se_levelup");
    _model->PlayVoice(Voice());
}

// Not every screen has as many numbers as the clip counts.
void GrowthResultView::StartCountUp(int place) {
    const size_t number = size_t(place);
    if (number < _numbers.size())
        CountUp(_changes[number].before, _changes[number].after, [this, number](int now) { ShowNumber(number, now); });
}

void GrowthResultView::OnEndAnimation() {
    EndClips();
    SetCard();
    for (size_t i = 0; i < _numbers.size(); ++i) ShowNumber(i, _changes[i].after);
    for (const auto& button : _buttons) button->SetInteractable(true);
    PlayLevelUpSE();
}

Task<> GrowthResultView::OnClickPowerUp() {
    GrowthResultModel& model = *_model;
    co_await model.CloseLayerAsync(false);
    co_await model.NavigateAsync("M07_03");
}

}  // namespace game
