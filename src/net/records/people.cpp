/*
 * Builds the type descriptions of the people.def records and their maps.
 */
#include "net/records/people.h"

#define RECORDS "net/records/people.def"
#include "net/records/Describe.h"
