#include "game/menu/title/DownloadView.h"

#include "engine/core/World.h"

namespace game {

Task<> DownloadView::PlatformOnFocus(bool) {
    _model->Progress.Renew();
    _model->Progress.Subscribe(this, [this](float progress) {
        _slider->SetValue(progress);
        _progress->SetText(_model->ProgressText());
    });
    _model->LoadPages(_pages, _mixed);
    ShowPage();
    Run();
    return {};
}

void DownloadView::Update() {
    constexpr float pageSeconds = 7;
    _pageSeconds += World::Current().time.delta;
    if (_pageSeconds > pageSeconds) OnClickPage();
}

void DownloadView::OnClickPage() {
    const std::string before = _model->PageImage();
    _model->NextPage();
    ShowPage();
    if (_model->PageImage() != before) _change->PlayAnim("Change");
}

void DownloadView::ShowPage() {
    _pageSeconds = 0;
    _image->Show(_model->PageImage());
    _image->Speak(_model->PageText());
    _description->SetText(_model->PageText());
    _page->SetText(_model->PictureNumber());
}

}  // namespace game
