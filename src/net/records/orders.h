/*
 * Declares the records of orders.def, among them those the order requests answer with.
 */
#pragma once

#define RECORDS "net/records/orders.def"
#include "net/records/Declare.h"
