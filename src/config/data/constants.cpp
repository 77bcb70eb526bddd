/*
 * Runs Describe.h over the list in constants.def, named by `RECORDS`.
 */
#include "config/data/constants.h"

#define RECORDS "config/data/constants.def"
#include "config/data/Describe.h"
