/*
 * Declares the records of profile.def by handing that list to Declare.h.
 */
#pragma once

#define RECORDS "net/records/profile.def"
#include "net/records/Declare.h"
