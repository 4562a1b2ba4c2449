#include "game/menu/parts/CardPresenter.h"

#include "game/master/MasterSubSystem.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

void CardPresenter::OpenCard(const std::string& cardId, SceneId screen) {
    OpenCard(cardId, std::move(screen), CardDetailOrigin::Obtain);
}

void CardPresenter::OpenCard(const std::string& cardId, SceneId screen, CardDetailOrigin origin) {
    if (!_master->cards.GetById(cardId) || !CanInput()) return;
    _shared->Of<ChosenCard>().id = cardId;
    _shared->Of<ChosenCard>().origin = origin;
    NavigateAsync(screen);
}

}  // namespace game
