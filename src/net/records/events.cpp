/*
 * Builds the type descriptions of the events.def records and their maps.
 */
#include "net/records/events.h"

// Describe.h includes this list twice, then undefines the name.
#define RECORDS "net/records/events.def"
#include "net/records/Describe.h"
