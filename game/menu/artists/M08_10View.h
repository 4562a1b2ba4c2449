// Who an artist is.
#pragma once

#include "game/menu/parts/ArtistProfileView.h"

namespace game {

class M08_10View : public ArtistProfileView {
    FIELDS(M08_10View, (ArtistProfileView))
};

}  // namespace game
