#include "game/menu/title/DownloadView.h"

#include "engine/data/Format.h"

namespace game {

Task<> DownloadView::PlatformOnFocus(bool) {
    _model->Progress.Renew();
    _model->Progress.Subscribe(this, [this](float progress) {
        _slider->SetValue(progress);
        _progress->SetText(*Format("{0:F2}%", progress * 100));
    });
    _model->LoadPages(_pages, _mixed);
    ShowPage();
    return {};
}

void DownloadView::OnClickPage() {
    const std::string before = _model->PageImage();
    _model->NextPage();
    ShowPage();
    if (_model->PageImage() != before) _change->PlayAnim("Change");
}

void DownloadView::ShowPage() {
    _image->Show(_model->PageImage());
    _image->Speak(_model->PageText());
    _description->SetText(_model->PageText());
    if (_page) _page->SetText(_model->PictureNumber());
}

}  // namespace game
