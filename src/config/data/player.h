/*
 * Runs Declare.h over player.def, the list that player.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/player.def"
#include "config/data/Declare.h"
