#include "game/menu/guides/M60_05View.h"

#include "game/sound/SoundController.h"

namespace game {

void M60_05View::Wake() {
    _pages.page.SubscribeChanges(this, [this](int) {
        if (_pages->IsScrolling()) _model->GetSoundController()->PlaySe("se_shift", "se_system");  // not as it opens
        ShowPage();
    });
}

Task<> M60_05View::PlatformOnFocus(bool) {
    _pages.SetCellData(_model->BuildRows());
    return {};
}

void M60_05View::PlatformOnEnable() {
    _pages.GoTo(0);
    ShowPage();
}

void M60_05View::ShowPage() {
    const int count = int(_pages.GetData().size());
    const bool isLast = _pages.page + 1 >= count;
    _buttonPrevious->GetObject().SetActive(count > 1);
    _buttonPrevious->SetInteractable(_pages.page > 0);
    _buttonNext->GetObject().SetActive(!isLast);
    _buttonOK->GetObject().SetActive(isLast);
}

void M60_05View::OnClickOK() {
    if (!TakesTaps()) return;
    _model->MarkSeen();
    _model->CloseLayerAsync();
}

}  // namespace game
