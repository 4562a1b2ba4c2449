#include "game/menu/exchange/M13_02View.h"
