// The options outside the live: sounds, pictures, and who stands on the home screen.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/options/HomeCardSelectModel.h"
#include "game/menu/options/SystemOptionsModel.h"
#include "game/menu/parts/CardUI.h"

namespace game {

class M20_01View : public ScreenView<SystemOptionsModel> {
    Ref<Toggle> _toggleSe, _toggleVoice;
    Ref<ToggleGroup> _qualities;
    std::vector<Ref<CardUI>> _homeCards;
    FIELDS(M20_01View, (SceneView), _toggleSe, _toggleVoice, _qualities, _homeCards)
    METHODS(M20_01View, SceneView, OnClickHomeCard, OnClickDefault, OnClickReturn)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowOptions();

    void OnClickHomeCard(int place) { _model->OpenHomeCard(place); }
    void OnClickDefault();
    void OnClickReturn() { _model->Return(); }

    Inject<HomeCardSelectModel> _cards;
};

}  // namespace game
