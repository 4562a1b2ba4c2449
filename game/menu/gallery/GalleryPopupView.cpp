#include "game/menu/gallery/GalleryPopupView.h"
