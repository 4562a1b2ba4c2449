// By what a list of cards is sorted, the player's own or those that others lend.
#pragma once

#include "game/menu/cards/SortDialogView.h"

namespace game {

class M07_23View : public SortDialogView<CardSortKey, &CardSortState::sortKey, &CardSortState::defaultSortKey> {
    Ref<Text> _title;
    std::vector<Ref<Toggle>> _options;
    FIELDS(M07_23View, (SortDialogView), _title, _options)

    Task<> PlatformOnFocus(bool isLoad) override;

    Inject<CardListService> _lists;
};

}  // namespace game
