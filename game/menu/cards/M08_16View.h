// Nothing but the picture of a card. A tap brings the names, a button the frame.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/cards/CardDetailModel.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class M08_16View : public ScreenView<CardDetailModel> {
    std::vector<Ref<CardIcon>> _cards;  // for upright and for wide windows
    std::vector<Ref<Object>> _frames;
    Ref<Text> _cardName, _characterName;
    Ref<Object> _footer;
    FIELDS(M08_16View, (SceneView), _cards, _frames, _cardName, _characterName, _footer)
    METHODS(M08_16View, SceneView, OnClickScreen, OnClickChange, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowFrames(bool isShown) {
        for (const auto& frame : _frames) frame->SetActive(isShown);
    }

    void OnClickScreen() { _footer->SetActive(!_footer->IsActiveSelf()); }
    void OnClickChange() { ShowFrames(!_frames.front()->IsActiveSelf()); }
    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
