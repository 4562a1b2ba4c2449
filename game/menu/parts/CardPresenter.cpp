#include "game/menu/parts/CardPresenter.h"

namespace game {

void CardPresenter::OpenCardDetail(const std::string& cardId, CardDetailOrigin origin) {
    if (cardId.empty() || !IsMade(SceneId::M08_08)) return;
    _context->SelectedCardId = cardId;
    _context->DetailOrigin = origin;
    NavigateAsync(SceneId::M08_08);
}

}  // namespace game
