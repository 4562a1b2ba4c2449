// The cards that a draw is about.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/gacha/GachaLineupModel.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

class M12_06View : public ScreenView<GachaLineupModel> {
    EnhScrollerController<LineupCell> _cards;
    FIELDS(M12_06View, (SceneView), _cards)
    METHODS(M12_06View, SceneView, OnClickCard, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickCard(const LineupRow& card) { _model->OpenCard(card.cardId, "M08_08", CardDetailOrigin::Library); }
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
