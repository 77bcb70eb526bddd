#define RECORDS "config/data/npcs.def"
#include "config/data/Describe.h"
