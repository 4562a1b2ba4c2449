#include "game/menu/live/M03_19View.h"
