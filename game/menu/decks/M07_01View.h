// The menu of cards over home: artists, training, decks and all cards.
#pragma once

#include "engine/ui/Picture.h"
#include "game/app/SceneView.h"
#include "game/menu/parts/CardMenuModel.h"
#include "game/player/PlayerDataService.h"

namespace game {

class M07_01View : public ScreenView<CardMenuModel> {
    Ref<TweenController> _panel;
    std::vector<Ref<Picture>> _pictures;  // of the first deck's cards
    FIELDS(M07_01View, (SceneView), _panel, _pictures)
    METHODS(M07_01View, SceneView, OnClickReturn)

    Task<> Start() override;
    // Whoever comes home by another way than back from its pages finds it closed.
    void PlatformOnAnimOutCompleted() override { _model->IsOpen() = false; }

    Task<> Show(bool open);
    void ShowPictures();
    void OnClickReturn() { _model->Close(); }

    Inject<PlayerDataService> _player;
};

}  // namespace game
