/*
 * Runs Describe.h over the list in orders.def, named by `RECORDS`.
 */
#include "config/data/orders.h"

#define RECORDS "config/data/orders.def"
#include "config/data/Describe.h"
