#include "game/menu/presents/M05_01View.h"

namespace game {

Task<> M05_01View::ShowPage(int page) {
    if (!co_await _service->GetGiftsAsync(page, _history)) co_return;  // the player has been told
    const int last = std::clamp(_service->GiftPage->lastPage, 1, ConstantList::GIFTS_NUMBER_MAX_PAGE);
    if (page > last) co_return co_await ShowPage(last);  // it has been emptied
    ShowPresents(std::exchange(_page, page) != page);
    _total->SetText(std::to_string(_service->GiftPage->total));
    _pages->SetActive(last > 1);
    _textPage->SetText(_model->GetText("UI_TEXT_FRACTION", TextArguments{page, last}));
    _buttonPrevPage->SetInteractable(page > 1);
    _buttonNextPage->SetInteractable(page < last);
}

void M05_01View::ShowPresents(bool fromTop) {
    const Records<Gift>& presents = _service->GiftPage->data;
    _presents.SetCellData(presents, fromTop);
    _empty->SetActive(presents.empty());
    if (_buttonGetAll) _buttonGetAll->SetInteractable(!presents.empty());
}

Task<> M05_01View::Receive(Task<bool> receipt) {
    if (co_await receipt) {
        ShowPresents();
        const SceneId popup = _rewards->GetGainedObjectsPopupScene();
        if (popup.IsNone()) co_await ShowPage(_page);
        else co_await _model->NavigateAsync(popup);
    } else if (!_executor->CommonErrorHandled) {
        co_await ShowPage(_page);  // what is over goes
    }
}

void M05_01View::OnClickReturn() {
    if (_history) _model->BackAsync();
    else _model->NavigateAsync(SceneId::M02_01, false);
}

}  // namespace game
