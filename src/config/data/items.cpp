/*
 * Runs Describe.h over the list in items.def, named by `RECORDS`.
 */
#include "config/data/items.h"

#define RECORDS "config/data/items.def"
#include "config/data/Describe.h"
