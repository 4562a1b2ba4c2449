#include "game/menu/artists/ArtistOrder.h"

#include "engine/data/Format.h"

namespace game {

void ArtistOrder::UpdateCellView() {
    const ArtistOrderCellData& order = Data();
    _summary->SetText(order.summary);
    const int progress = std::min(order.progress, order.target);
    _progress->SetText(_model->GetText("UI_TEXT_NUMBER_PROGRESS", TextArguments{progress, order.target}));
    _gauge->SetValue(order.target > 0 ? float(progress) / float(order.target) : 1);
    _exp->SetText(*Format("+{0}", order.exp));
    _boost->SetActive(order.multiplier > 1);
    _multiplier->SetText(_model->GetText("UI_TEXT_MULTIPLE", TextArguments{order.multiplier}));
    _attention->SetActive(order.isOld);
    _group->SetActive(order.isGroup && !order.isOld);
    _daysLeft->SetText(order.daysLeft);
    _cleared->SetActive(order.isReceived);
    _buttonReward->GetObject().SetActive(order.CanReceive());
    _buttonJump->GetObject().SetActive(!order.isReceived && !order.CanReceive() && !order.jumpScene.IsNone());
}

Vec3 ArtistOrder::PlaceOfReward() const {
    const Transform& button = _buttonReward->GetObject().transform;
    return button.ToWorld(Vec3(button.Rect().Center(), 0));
}

}  // namespace game
