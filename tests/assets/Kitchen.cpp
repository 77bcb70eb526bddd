/*
 * Registers the test types for reflection; OPTIONAL marks the references of Kitchen that a layout
 * may leave out, unlike words of Bell.
 */
#include "tests/assets/Kitchen.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(Course, name, plate, sides)
REFLECT(Kitchen, Component, cooks, meal, door, corners, OPTIONAL(stove), OPTIONAL(sign), tables, waiter,
        OPTIONAL(guest), heat, best, menu, cellar, onServe, countGuests, Close, Guests,
        (Serve, OVERLOAD(Serve, void, int)), (Serve, OVERLOAD(Serve, void, int, std::string)))
REFLECT(Bell, Component, words)
REFLECT_RECORD(Recipe, minutes, courses)
