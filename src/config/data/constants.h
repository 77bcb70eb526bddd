/*
 * Runs Declare.h over constants.def, the list that constants.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/constants.def"
#include "config/data/Declare.h"
