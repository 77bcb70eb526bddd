/*
 * Builds the type descriptions of the orders.def records and their maps.
 */
#include "net/records/orders.h"

#define RECORDS "net/records/orders.def"
#include "net/records/Describe.h"
