#include "game/menu/demo/DemoOverlayView.h"
