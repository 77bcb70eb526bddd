/*
 * Builds the type descriptions of the profile.def records and their maps.
 */
#include "net/records/profile.h"

#define RECORDS "net/records/profile.def"
#include "net/records/Describe.h"
