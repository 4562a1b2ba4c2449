#include "game/app/ScreenHeaders.h"
