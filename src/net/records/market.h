/*
 * Declares the records of market.def by handing that list to Declare.h.
 */
#pragma once

#define RECORDS "net/records/market.def"
#include "net/records/Declare.h"
