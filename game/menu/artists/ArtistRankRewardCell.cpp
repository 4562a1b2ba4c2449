#include "game/menu/artists/ArtistRankRewardCell.h"

namespace game {

void ArtistRankRewardCell::UpdateCellView() {
    if (_rank) _rank->SetText(_model->GetText("UI_TEXT_ARTIST_RANK", TextArguments{Data().rank}));
    if (_reward) _reward->SetData(Data().reward);
    _acquired->SetActive(Data().isReceived);
}

}  // namespace game
