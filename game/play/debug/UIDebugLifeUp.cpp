#include "game/play/debug/UIDebugLifeUp.h"
