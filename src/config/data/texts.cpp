/*
 * Runs Describe.h over the list in texts.def, named by `RECORDS`.
 */
#include "config/data/texts.h"

#define RECORDS "config/data/texts.def"
#include "config/data/Describe.h"
