#include "game/menu/gallery/GalleryOverlayView.h"
