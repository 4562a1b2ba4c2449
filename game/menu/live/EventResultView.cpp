#include "game/menu/live/EventResultView.h"

namespace game {

Task<> EventResultView::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    Result().TakeRewards();
    const auto event = Result().FindEvent();
    _picture->SetAddress(event ? event->image_id : "");
    _logo->SetAddress(event ? event->logo_id : "");
    _newEpisode->SetActive(Result().HasNewEpisode());
    ShowStart();
    return {};
}

void EventResultView::PlayAssetsAcquiredSE() {
    if (Result().HasNewEpisode()) PlaySe("se_assets_acquired");
}

Task<> EventResultView::OnEndAnimation() {
    EndClips();
    ShowEnd();
    if (const SceneId gained = Result().GetGainedObjectsPopupScene(); !gained.IsNone()) co_await OpenByItself(gained);
    co_await WaitUntilSeen();
    _buttons->SetActive(true);
}

}  // namespace game
