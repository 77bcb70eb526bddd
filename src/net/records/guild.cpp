/*
 * Builds the type descriptions of the guild.def records and their maps.
 */
#include "net/records/guild.h"

#define RECORDS "net/records/guild.def"
#include "net/records/Describe.h"
