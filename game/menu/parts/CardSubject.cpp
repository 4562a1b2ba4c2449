#include "game/menu/parts/CardSubject.h"
