/*
 * Builds the type descriptions of the town.def records and their maps.
 */
#include "net/records/town.h"

#define RECORDS "net/records/town.def"
#include "net/records/Describe.h"
