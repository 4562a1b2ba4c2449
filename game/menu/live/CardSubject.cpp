#include "game/menu/live/CardSubject.h"
