#include "game/play/debug/UIDebugSkillActivate.h"
