// The present box, some presents on each page, and the same for those that were received.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/menu/parts/PageTurner.h"
#include "game/menu/presents/PresentItem.h"

namespace game {

class M05_01View : public ScreenView<> {
    bool _history = false;
    EnhScrollerController<PresentItem> _presents;
    Ref<Object> _empty;
    Ref<Text> _total;
    Ref<PageTurner> _pages;
    Ref<Button> _buttonGetAll;  // of the page; none in the history
    FIELDS(M05_01View, (SceneView), _history, _presents, _empty, _total, _pages, _buttonGetAll)
    METHODS(M05_01View, SceneView, OnClickPresent, OnClickGetAll, OnClickCaution, OnClickReturn)

    Task<> Start() override;
    // The page stays while the player is elsewhere.
    Task<> PlatformOnFocus(bool) override { return ShowPage(_pages->Page()); }
    Task<> ShowPage(int page);
    void ShowPresents();
    Task<> Receive(Task<bool> receipt);

    void OnClickPresent(const RecordPtr<Gift>& present) { Receive(_service->ReceiveGiftAsync(present->logId)); }
    void OnClickGetAll() { Receive(_service->ReceiveAllGiftsAsync()); }
    void OnClickCaution() { _model->ShowCommonDialogAsync("D05_01_01"); }
    void OnClickReturn();

    Inject<GiftApiService> _service;
    Inject<MenuRewardService> _rewards;
    Inject<ApiCallExecutor> _executor;
};

}  // namespace game
