/*
 * Registers the pairs' members for reflection under their own names.
 */
#include "core/basics/KeyValuePairs.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(StringIntPair, key, value)
REFLECT_RECORD(StringStringPair, key, value)
REFLECT_RECORD(StringFloatPair, key, value)
