// Chooses the title for one of the profile's three places.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/parts/RewardDetails.h"
#include "game/menu/profile/TitleCell.h"

namespace game {

class M15_02View : public ScreenView<TitleListModel> {
    Ref<Text> _slotText;
    Ref<TitleIcon> _titleIconCurrent, _titleIconNext;
    Ref<ToggleGroup> _tabs;
    Ref<Toggle> _toggleFilter;  // only what the player has earned
    EnhScrollerController<TitleCell> _titles, _eventTitles;
    FIELDS(M15_02View, (SceneView), _slotText, _titleIconCurrent, _titleIconNext, _tabs, _toggleFilter, _titles,
           _eventTitles)
    METHODS(M15_02View, SceneView, OnClickTitle, OnHoldTitle, OnClickOK, OnClickClose)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void Refresh();

    void OnClickTitle(const TitleCellData& title);
    void OnHoldTitle(const TitleCellData& title);
    Task<> OnClickOK();
    void OnClickClose() { _model->CloseLayerAsync(); }

    Inject<RewardDetails> _details;
};

}  // namespace game
