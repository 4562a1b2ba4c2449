#include "game/menu/home/M09_03View.h"

#include "game/menu/parts/MenuUiUtility.h"

namespace game {

Task<> M09_03View::PlatformOnFocus(bool) {
    const RecordPtr<Announcement> news = _model->SelectNextAnnouncement();
    if (!news) {
        CloseWhenIdleAsync();
        co_return;
    }
    _title->SetText(news->title);
    _text->SetText(news->text);
    _image->Show(news->imageUrl);
    const bool hasTarget = MenuUiUtility::HasTarget(*news);
    _rootOne->SetActive(!hasTarget);
    _rootTwo->SetActive(hasTarget);
    _jumpText->SetText(news->linkButton.empty() ? _model->GetText("UI_TEXT_SHOW_ME") : news->linkButton);
    _toggle->SetOn(false);
    _toggle->GetObject().SetActive(news->isRedisplay);
}

Task<> M09_03View::CloseWhenIdleAsync() {
    co_await _model->WaitUntilInputUnblockedAsync();
    co_await _model->CloseLayerAsync();
}

}  // namespace game
