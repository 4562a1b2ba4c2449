#include "game/menu/gallery/GalleryLeftView.h"

namespace game {

// The second one waits for the answer to the first.
void GalleryLeftView::OnClickQuestions() {
    _model->ShowCommonDialogAsync("D01_04_01");
    _model->ShowCommonDialogAsync("D01_01_14");
}

// Reaches the player though input is blocked.
Task<> GalleryLeftView::OnClickUrgent() {
    ScopeGuard block = _model->BlockInput(InputBlockMode::OS);
    co_await _model->ShowCommonDialogUnqueuedAsync("D01_01_01");
    co_await Delay(1000);
}

Task<> GalleryLeftView::OnClickWebPage() {
    // The server says where its pages are.
    if (!co_await _session->CheckServerAsync()) co_return;
    co_await _links->OpenLinkInWebViewAsync("URL_M23_02_001");
}

}  // namespace game
