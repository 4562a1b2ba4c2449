#include "game/menu/guides/M60_05View.h"

#include "game/sound/SoundController.h"

namespace game {

void M60_05View::Wake() {
    _pages->Scrolled.Subscribe(this, [this] {
        const int page = int(std::lround(_pages->NormalizedScrollPosition() * float(PageCount() - 1)));
        if (page != _page) ShowPage(page);
    });
}

Task<> M60_05View::PlatformOnFocus(bool) {
    _pages.SetCellData(_model->BuildRows());
    _buttonPrevious->GetObject().SetActive(PageCount() > 1);
    ShowPage(0);
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    return {};
}

void M60_05View::ShowPage(int page) {
    _page = page;
    _dots->Show(page, PageCount());
    _buttonPrevious->SetInteractable(page > 0);
    const bool isLast = page + 1 >= PageCount();
    _buttonNext->GetObject().SetActive(!isLast);
    _buttonOK->GetObject().SetActive(isLast);
}

void M60_05View::TurnTo(int page) {
    if (_pages->IsScrolling()) return;
    _pages->JumpToDataIndex(page, {.viewOffset = 0.5f, .cellOffset = 0.5f, .seconds = 0.25f});
}

void M60_05View::OnClickOK() {
    _model->MarkSeen();
    _model->CloseLayerAsync();
}

}  // namespace game
