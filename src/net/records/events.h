/*
 * Declares the records of events.def, with people.h included ahead of them.
 */
#pragma once

#include "net/records/people.h"

#define RECORDS "net/records/events.def"
#include "net/records/Declare.h"
