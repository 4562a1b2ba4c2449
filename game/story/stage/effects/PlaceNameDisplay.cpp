#include "game/story/stage/effects/PlaceNameDisplay.h"
