#include "game/menu/demo/DemoPopupView.h"
