#include "game/menu/friends/FriendCell.h"

namespace game {

void FriendCell::UpdateCellView() {
    const FriendCellData& other = Data();
    _card->Show(other.cardId, other.cardRank, other.cardLevel);
    _name->SetText(other.name);
    _about->SetText(other.about);
    for (size_t i = 0; i < _titles.size(); ++i) _titles[i]->Show(other.titleIds[i]);
    _new->SetActive(other.isNew);
    for (const auto& [type, parts] : {std::pair(ConstantList::FRIEND_TYPE_FRIEND, &_friend),
                                      {ConstantList::FRIEND_TYPE_REQUEST, &_request},
                                      {ConstantList::FRIEND_TYPE_APPROVAL, &_approval}})
        for (const auto& part : *parts) part->SetActive(other.friendType == type);
}

}  // namespace game
