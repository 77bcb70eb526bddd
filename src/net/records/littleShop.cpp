/*
 * Builds the type descriptions of the littleShop.def records and their maps.
 */
#include "net/records/littleShop.h"

#define RECORDS "net/records/littleShop.def"
#include "net/records/Describe.h"
