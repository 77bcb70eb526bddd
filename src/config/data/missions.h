/*
 * Runs Declare.h over missions.def, the list that missions.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/missions.def"
#include "config/data/Declare.h"
