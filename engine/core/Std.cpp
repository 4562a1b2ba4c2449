#include "engine/core/Std.h"
