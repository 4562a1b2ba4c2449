// The present box, some presents on each page, and the same for those that were received.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/menu/presents/PresentItem.h"

namespace game {

class M05_01View : public ScreenView<> {
    bool _history = false;
    EnhScrollerController<PresentItem> _presents;
    Ref<Object> _empty, _pages;
    Ref<Text> _total, _textPage;
    Ref<Button> _buttonPrevPage, _buttonNextPage;
    Ref<Button> _buttonGetAll;  // of the page; none in the history
    FIELDS(M05_01View, (SceneView), _history, _presents, _empty, _pages, _total, _textPage, _buttonPrevPage,
           _buttonNextPage, _buttonGetAll)
    METHODS(M05_01View, SceneView, OnClickPresent, OnClickGetAll, OnClickPrevPage, OnClickNextPage, OnClickCaution,
            OnClickReturn)

    Task<> PlatformOnFocus(bool) override { return ShowPage(_page); }
    Task<> ShowPage(int page);
    void ShowPresents(bool fromTop = false);
    Task<> Receive(Task<bool> receipt);

    void OnClickPresent(const RecordPtr<Gift>& present) { Receive(_service->ReceiveGiftAsync(present->logId)); }
    void OnClickGetAll() { Receive(_service->ReceiveAllGiftsAsync()); }
    void OnClickPrevPage() { ShowPage(_page - 1); }
    void OnClickNextPage() { ShowPage(_page + 1); }
    void OnClickCaution() { _model->ShowCommonDialogAsync("D05_01_01"); }
    void OnClickReturn();

    Inject<GiftApiService> _service;
    Inject<MenuRewardService> _rewards;
    Inject<ApiCallExecutor> _executor;
    int _page = 1;  // stays while the player is elsewhere
};

}  // namespace game
