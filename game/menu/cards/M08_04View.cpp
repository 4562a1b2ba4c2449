#include "game/menu/cards/M08_04View.h"
