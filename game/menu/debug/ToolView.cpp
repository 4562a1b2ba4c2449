#include "game/menu/debug/ToolView.h"
