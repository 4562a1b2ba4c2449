#include "game/story/stage/AdvClickEvent.h"
