/*
 * Declares the records of town.def by handing that list to Declare.h.
 */
#pragma once

#define RECORDS "net/records/town.def"
#include "net/records/Declare.h"
