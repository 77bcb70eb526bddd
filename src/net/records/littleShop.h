/*
 * Declares the records of littleShop.def by handing that list to Declare.h.
 */
#pragma once

#define RECORDS "net/records/littleShop.def"
#include "net/records/Declare.h"
