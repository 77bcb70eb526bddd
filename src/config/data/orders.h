/*
 * Runs Declare.h over orders.def, the list that orders.cpp uses too.
 */
#pragma once

#define RECORDS "config/data/orders.def"
#include "config/data/Declare.h"
