#include "game/menu/live/EventBonusCell.h"

#include "game/master/MasterUtility.h"

namespace game {

void EventBonusCell::UpdateCellView() {
    const auto contentOf = [this](size_t place) {
        return place < Data().contents.size() ? Data().contents[place] : std::string();
    };
    for (size_t i = 0; i < _texts.size(); ++i) _texts[i]->SetText(contentOf(i));
    for (size_t i = 0; i < _pictures.size(); ++i) _pictures[i]->SetAddress(contentOf(i));
    for (size_t i = 0; i < _cards.size(); ++i)
        _cards[i]->Show(contentOf(i), _model->GetMasterUtility().GetCardMaxRank(contentOf(i)));
}

}  // namespace game
