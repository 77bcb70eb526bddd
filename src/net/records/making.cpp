/*
 * Builds the type descriptions of the making.def records and their maps.
 */
#include "net/records/making.h"

#define RECORDS "net/records/making.def"
#include "net/records/Describe.h"
