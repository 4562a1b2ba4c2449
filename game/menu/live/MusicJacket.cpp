#include "game/menu/live/MusicJacket.h"

namespace game {

void MusicJacket::Show(std::string_view musicId) {
    const auto song = _tables->AssetMusic.Get(musicId);
    Get<Picture>()->SetAddress(!song ? "" : _isLarge ? song->icon_l : song->icon_s);
}

}  // namespace game
