#include "game/story/stage/effects/StoryTitleDisplay.h"
