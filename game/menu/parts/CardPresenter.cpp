#include "game/menu/parts/CardPresenter.h"

namespace game {

void CardPresenter::OpenCard(const std::string& cardId, SceneId screen, CardDetailOrigin origin) {
    if (cardId.empty() || !CanInput() || !IsMade(screen)) return;
    _context->SelectedCardId = cardId;
    _context->DetailOrigin = origin;
    NavigateAsync(screen);
}

}  // namespace game
