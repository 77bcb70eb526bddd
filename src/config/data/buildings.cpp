/*
 * Runs Describe.h over the list in buildings.def, named by `RECORDS`.
 */
#include "config/data/buildings.h"

#define RECORDS "config/data/buildings.def"
#include "config/data/Describe.h"
