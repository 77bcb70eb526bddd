#include "tests/assets/Kitchen.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(Course, name, plate, sides)
REFLECT(Kitchen, Component, cooks, meal, door, corners, stove, sign, tables, waiter, guest, heat, best, menu,
        cellar, onServe, countGuests, Close, Guests, (Serve, OVERLOAD(Serve, void, int)),
        (Serve, OVERLOAD(Serve, void, int, std::string)))
REFLECT_RECORD(Recipe, minutes, courses)
