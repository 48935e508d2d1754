#include "level/LevelCtx.h"
