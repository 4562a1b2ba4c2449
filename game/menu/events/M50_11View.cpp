#include "game/menu/events/M50_11View.h"
