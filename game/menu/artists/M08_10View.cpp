#include "game/menu/artists/M08_10View.h"
