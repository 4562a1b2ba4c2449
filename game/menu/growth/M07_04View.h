// The next rank of a card: what it brings and what it costs.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/menu/growth/CardRankUpModel.h"
#include "game/menu/growth/ChangeRow.h"
#include "game/menu/growth/GoldPrice.h"
#include "game/menu/growth/GrowthView.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

class M07_04View : public GrowthView {
    Ref<ChangeRow> _rank, _maxLevel;
    Ref<Object> _atTop, _piecesShort;
    Ref<ItemIcon> _pieceIcon;
    Ref<Text> _pieces;
    Ref<Gauge> _gauge;
    Ref<GoldPrice> _price;
    Ref<Button> _buttonDecide;
    FIELDS(M07_04View, (GrowthView), _rank, _maxLevel, _atTop, _piecesShort, _pieceIcon, _pieces, _gauge, _price,
           _buttonDecide)
    METHODS(M07_04View, SceneView, OnClickDecide, OnClickInformation, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowCost();

    void OnClickDecide() { _model->NavigateAsync("M07_18"); }
    void OnClickInformation() { _model->ShowCommonDialogAsync("D07_04_01"); }
    void OnClickReturn() { _model->BackAsync(); }

    Inject<CardRankUpModel> _model;
};

}  // namespace game
