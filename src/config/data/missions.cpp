#define RECORDS "config/data/missions.def"
#include "config/data/Describe.h"
