/*
 * Runs Declare.h over npcs.def, the list that npcs.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/npcs.def"
#include "config/data/Declare.h"
