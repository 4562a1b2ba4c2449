#include "game/menu/events/EventRankingCell.h"

#include "engine/data/Format.h"

namespace game {

void EventRankingCell::UpdateCellView() {
    const RankingPlayer& player = *Data();
    _place->Show(player.rank);
    _name->SetText(player.name);
    _score->SetText(*Format("{0:#,0}", player.score));
    _friend->SetActive(player.friendType == ConstantList::FRIEND_TYPE_FRIEND);
    _myself->SetActive(_model->IsMyself(player));
    const std::pair<const std::string&, int> cards[] = {{player.cardId1, player.cardRank1},
                                                        {player.cardId2, player.cardRank2},
                                                        {player.cardId3, player.cardRank3},
                                                        {player.cardId4, player.cardRank4}};
    for (size_t i = 0; i < std::min(_cards.size(), std::size(cards)); ++i)
        _cards[i]->Show(cards[i].first, cards[i].second);
    const std::string* titles[] = {&player.titleId1, &player.titleId2, &player.titleId3};
    for (size_t i = 0; i < std::min(_titles.size(), std::size(titles)); ++i) _titles[i]->Show(*titles[i]);
}

}  // namespace game
