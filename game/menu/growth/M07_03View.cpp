#include "game/menu/growth/M07_03View.h"
