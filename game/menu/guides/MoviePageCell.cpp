#include "game/menu/guides/MoviePageCell.h"

namespace game {

void MoviePageCell::UpdateCellView() {
    GuidePageCell::UpdateCellView();
    _picture->SetAddress(Data().picture);
}

Task<> MoviePageCell::Play() {
    const std::string picture = Data().picture;
    // Named like its picture, whatever folder that lies in.
    const std::string address = co_await _movies->FetchMovieAsync(std::filesystem::path(picture).stem().string());
    if (IsInUse() && Data().picture == picture) _movie->Play(address);
}

}  // namespace game
