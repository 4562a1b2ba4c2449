// A wish as a row: how far it is, what it brings, and its button, which leads to where it is fulfilled or receives it.
//
//   EnhScrollerController<ArtistOrder> _orders;       // <List field="_orders" cell="ArtistOrder"/>
//   void OnClickJump(const ArtistOrderCellData& order);
//   Task<> OnClickReceive(ArtistOrderCellData order);
#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/menu/artists/ArtistOrdersModel.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

class ArtistOrder : public EnhCellView<ArtistOrderCellData> {
  public:
    bool Shows(const ArtistOrderCellData& order) const {
        return Data().orderId == order.orderId && Data().date == order.date;
    }
    // In world units.
    Vec3 PlaceOfReward() const;

  private:
    void UpdateCellView() override;

    Ref<Text> _summary, _progress, _exp, _multiplier, _daysLeft;
    Ref<Gauge> _gauge;
    Ref<Object> _boost, _attention, _group, _cleared;
    Ref<Button> _buttonJump, _buttonReward;
    FIELDS(ArtistOrder, (ListCell), _summary, _progress, _exp, _multiplier, _daysLeft, _gauge, _boost, _attention,
           _group, _cleared, _buttonJump, _buttonReward)
};

}  // namespace game
