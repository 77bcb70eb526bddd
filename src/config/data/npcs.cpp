/*
 * Runs Describe.h over the list in npcs.def, named by `RECORDS`.
 */
#include "config/data/npcs.h"

#define RECORDS "config/data/npcs.def"
#include "config/data/Describe.h"
