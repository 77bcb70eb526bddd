/*
 * Declares the records of people.def, which events.h includes before its own.
 */
#pragma once

#define RECORDS "net/records/people.def"
#include "net/records/Declare.h"
