/*
 * Runs Describe.h over the list in ground.def, named by `RECORDS`.
 */
#include "config/data/ground.h"

#define RECORDS "config/data/ground.def"
#include "config/data/Describe.h"
