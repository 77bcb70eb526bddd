/*
 * Builds the type descriptions of the market.def records and their maps.
 */
#include "net/records/market.h"

#define RECORDS "net/records/market.def"
#include "net/records/Describe.h"
