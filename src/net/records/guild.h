/*
 * Declares the records of guild.def through the shared Declare.h.
 */
#pragma once

/* Has to be defined before the include that reads it. */
#define RECORDS "net/records/guild.def"
#include "net/records/Declare.h"
