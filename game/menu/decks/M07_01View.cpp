#include "game/menu/decks/M07_01View.h"

namespace game {

Task<> M07_01View::Start() {
    _panel->GetObject().SetActive(false);
    _model->IsOpen().Subscribe(this, [this](bool open) { Show(open); });
    return SceneView::Start();
}

Task<> M07_01View::Show(bool open) {
    Object& panel = _panel->GetObject();
    if (panel.IsActive() == open) co_return;
    if (open) ShowPictures();
    panel.SetActive(true);
    const std::string movement = open ? "In" : "Out";
    _panel->PlayAnim(movement);
    if (_model->IsAnimated()) {
        const ScopeGuard block = _model->BlockInput();
        co_await Delay(400, DestroyToken());
    } else {
        _panel->Complete(movement, true);
    }
    panel.SetActive(open);
}

void M07_01View::ShowPictures() {
    const std::vector<std::string> cards = _player->GetDeckCardIds(1);
    for (size_t i = 0; i < std::min(cards.size(), _pictures.size()); ++i)
        if (const auto assets = _model->GetClientMaster().AssetCard.Get(cards[i]))
            _pictures[i]->SetAddress(assets->cutin);
}

}  // namespace game
