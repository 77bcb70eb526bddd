/*
 * Runs Declare.h over ground.def, the list that ground.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/ground.def"
#include "config/data/Declare.h"
