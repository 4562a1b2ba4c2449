#include "game/menu/cards/M08_13View.h"
