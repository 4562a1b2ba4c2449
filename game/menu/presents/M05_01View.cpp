#include "game/menu/presents/M05_01View.h"

#include "game/server/ApiCallExecutor.h"

namespace game {

Task<> M05_01View::Start() {
    _pages->Turned.Subscribe(this, [this](int page) { ShowPage(page); });
    return SceneView::Start();
}

Task<> M05_01View::ShowPage(int page) {
    if (!co_await _service->GetGiftsAsync(page, _history)) co_return;  // the player has been told
    const int last = std::clamp(_service->GiftPage->lastPage, 1, ConstantList::GIFTS_NUMBER_MAX_PAGE);
    if (page > last) co_return co_await ShowPage(last);  // it has been emptied
    ShowPresents();
    _total->SetText(std::to_string(_service->GiftPage->total));
    _pages->Show(page, last);
}

void M05_01View::ShowPresents() {
    const Records<Gift>& presents = _service->GiftPage->data;
    _presents.SetCellData(presents, false);
    _empty->SetActive(presents.empty());
    if (_buttonGetAll) _buttonGetAll->SetInteractable(!presents.empty());
}

Task<> M05_01View::Receive(Task<bool> receipt) {
    if (co_await receipt) {
        ShowPresents();
        const SceneId popup = _rewards->GetGainedObjectsPopupScene();
        if (popup.IsNone()) co_await ShowPage(_pages->Page());
        else co_await _model->NavigateAsync(popup);
    } else if (!_executor->CommonErrorHandled) {
        co_await ShowPage(_pages->Page());  // what is over goes
    }
}

void M05_01View::OnClickReturn() {
    if (_history) _model->BackAsync();
    else _model->NavigateAsync("M02_01", false);
}

}  // namespace game
