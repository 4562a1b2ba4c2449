#include "game/menu/gallery/GalleryPages.h"

namespace game {

void GalleryPages::Wake() {
    _pages.SetCellData({{"pictures/card/card_012_cutin", "Kaleidoscope Jump"},
                        {"pictures/card/card_003_cutin", "One more song"},
                        {"pictures/banner/event", "The festival"}});
}

}  // namespace game
