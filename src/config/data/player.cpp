#define RECORDS "config/data/player.def"
#include "config/data/Describe.h"
