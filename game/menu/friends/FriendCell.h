// Another player with the card that they lend and the titles that they wear, and what can be done about them.
#pragma once

#include "game/menu/friends/FriendListModel.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/TitleIcon.h"

namespace game {

class FriendCell : public EnhCellView<FriendCellData> {
    Ref<CardIcon> _card;
    Ref<Text> _name, _about;
    std::vector<Ref<TitleIcon>> _titles;
    Ref<Object> _new;
    std::vector<Ref<Object>> _friend, _request, _approval;  // words and buttons for each
    FIELDS(FriendCell, (ListCell), _card, _name, _about, _titles, _new, _friend, _request, _approval)

    void UpdateCellView() override;
};

}  // namespace game
