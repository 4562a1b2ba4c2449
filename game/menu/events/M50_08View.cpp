#include "game/menu/events/M50_08View.h"
