// Puts cards and supporters into an order, and gives what each card's icon says about it.
#pragma once

#include "game/player/PlayerDataService.h"
#include "game/rules/CardSortState.h"
#include "game/rules/DeckCardStatus.h"
#include "game/rules/EventBonusService.h"
#include "game/rules/SupporterCellData.h"

namespace game {

class CardSorter {
  public:
    // Cards of the deck come first. The texts stand in the new order. Without texts the order is one that cards don't
    // have now, and they stay as they were.
    std::vector<std::string> SortCards(CardSortKey key, Records<Card>& cards, bool descending,
                                       const std::vector<DeckCardStatus>& deck = {}) const;
    void SortSupporters(CardSortKey key, std::vector<SupporterCellData>& supporters, bool descending) const;
    std::string GetSortKeyLabel(CardSortKey key) const;

    // In lists that belong together, such as cards and their texts. Both parts keep their order.
    template <class... Lists>
    static void MoveFlaggedToFront(std::vector<bool> flags, Lists&... lists) {
        const auto move = [&flags](auto& list) {
            auto old = std::exchange(list, {});
            for (const bool wanted : {true, false})
                for (size_t i = 0; i < old.size(); ++i)
                    if (flags[i] == wanted) list.push_back(std::move(old[i]));
        };
        (move(lists), ...);
    }

  private:
    int ValueOf(CardSortKey key, const Card& card, std::string_view eventId) const;
    std::string LabelOf(CardSortKey key, const Card& card, int value) const;
    int OrderOf(std::string_view cardId) const;

    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<PlayerDataService> _player;
    Inject<EventBonusService> _bonuses;
};

}  // namespace game
