/*
 * Runs Describe.h over the list in missions.def, named by `RECORDS`.
 */
#include "config/data/missions.h"

#define RECORDS "config/data/missions.def"
#include "config/data/Describe.h"
