#include "game/menu/exchange/M61_01View.h"
