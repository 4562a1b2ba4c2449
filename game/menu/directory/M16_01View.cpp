#include "game/menu/directory/M16_01View.h"
