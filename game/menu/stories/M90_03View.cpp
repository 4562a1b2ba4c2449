#include "game/menu/stories/M90_03View.h"
