/*
 * Runs Declare.h over buildings.def, the list that buildings.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/buildings.def"
#include "config/data/Declare.h"
