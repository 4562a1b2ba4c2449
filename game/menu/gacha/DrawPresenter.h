// Base of the models whose screens can draw.
#pragma once

#include "game/menu/gacha/DrawOffers.h"
#include "game/menu/parts/CardPresenter.h"

namespace game {

class DrawPresenter : public CardPresenter {
  protected:
    // A request to draw that has just been sent. Once it is accepted the show begins, in place of all screens. Nothing
    // can be pressed on the way there, so nothing is paid twice.
    Task<> ShowDrawAsync(Task<bool> request);
    // The way to draw of the first start; none when the master data lacks it.
    RowPtr<GachaDetailEntity> GetFirstDraw() const;
    std::string GetEndText(const GachaEntity& gacha) const;  // empty when it stays
    std::string GetCardsText(int cards) const;

    Inject<DrawOffers> _offers;
};

}  // namespace game
