/*
 * Runs Declare.h over texts.def, the list that texts.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/texts.def"
#include "config/data/Declare.h"
