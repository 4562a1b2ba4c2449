// What makes up the power of a deck.
#pragma once

#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/decks/DeckPowerDetailModel.h"

namespace game {

class M07_19View : public ScreenView<DeckPowerDetailModel> {
    Ref<Text> _total, _cards, _artists, _supporter, _song;
    FIELDS(M07_19View, (SceneView), _total, _cards, _artists, _supporter, _song)
    METHODS(M07_19View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->BackAsync(); }
};

}  // namespace game
