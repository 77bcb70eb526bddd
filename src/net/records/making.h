/*
 * Declares the records of making.def by handing that list to Declare.h.
 */
#pragma once

#define RECORDS "net/records/making.def"
#include "net/records/Declare.h"
