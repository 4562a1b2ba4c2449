#include "game/sound/SoundSourceActivator.h"  // enters it into the register of components
