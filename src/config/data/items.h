/*
 * Runs Declare.h over items.def, the list that items.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/items.def"
#include "config/data/Declare.h"
