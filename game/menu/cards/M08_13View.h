// By what the library is sorted.
#pragma once

#include "game/menu/cards/SortDialogView.h"

namespace game {

class M08_13View
    : public SortDialogView<CardSortKeySecondary, &CardSortState::secondaryKey, &CardSortState::defaultSecondaryKey> {
    FIELDS(M08_13View, (SortDialogView))
};

}  // namespace game
