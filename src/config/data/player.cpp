/*
 * Runs Describe.h over the list in player.def, named by `RECORDS`.
 */
#include "config/data/player.h"

#define RECORDS "config/data/player.def"
#include "config/data/Describe.h"
