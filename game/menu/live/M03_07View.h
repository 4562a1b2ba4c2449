// Chooses who lends a card for the next live.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/live/MusicSelectService.h"
#include "game/menu/live/SupporterCell.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/CardListHead.h"

namespace game {

class M03_07View : public ScreenView<SupporterSelectModel> {
    Ref<CardArt> _picture;  // of the chosen card
    Ref<Text> _name;
    Ref<CardListHead> _head;
    EnhScrollerController<SupporterCell> _supporters;
    Ref<Object> _empty;
    Ref<Button> _buttonDecision;
    FIELDS(M03_07View, (SceneView), _picture, _name, _head, _supporters, _empty, _buttonDecision)
    METHODS(M03_07View, SceneView, OnClickSupporter, OnHoldSupporter, OnClickDecision, OnClickReturn)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;
    void Refresh();
    void ShowSelected();

    void OnClickSupporter(const SupporterCellData& supporter);
    Task<> OnHoldSupporter(const SupporterCellData& supporter);
    void OnClickDecision();
    void OnClickReturn() { _model->BackAsync(); }

    Inject<MusicSelectService> _music;
};

}  // namespace game
