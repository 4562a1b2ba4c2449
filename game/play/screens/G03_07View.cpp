#include "game/play/screens/G03_07View.h"
