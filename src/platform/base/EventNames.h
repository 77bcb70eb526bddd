#pragma once

#include <string>
#include <vector>

#include "platform/base/Macros.h"

// The names of a feature's events, as texts that know their list:
//   EVENT_NAMES(OrderEvent, (FlushOrder, "OrderEvent::FlushOrder"), (sFinishOrder,
//   "OrderEvent::sFinishOrder"))
// gives OrderEvent::FlushOrder and OrderEvent::All(), in order of declaration. A bare name stands for the
// usual text, the class and the name joined by "::". The texts may be changed while the game runs.
#define EVENT_NAMES(Class, ...)                                \
  struct Class {                                               \
    FOR_EACH(EVENT_NAME, Class, __VA_ARGS__)                   \
    static std::vector<const std::string*> All()               \
    {                                                          \
      return {FOR_EACH(EVENT_NAME_PLACE, Class, __VA_ARGS__)}; \
    }                                                          \
  }
#define EVENT_NAME(Class, entry) JOIN_NAMES(EVENT_NAME_, ENTRY_KIND(entry))(Class, entry)
#define EVENT_NAME_PLAIN(Class, name) static inline std::string name = #Class "::" #name;
#define EVENT_NAME_PAIR(Class, pair) EVENT_NAME_PAIR_NOW pair
#define EVENT_NAME_PAIR_NOW(name, text) static inline std::string name = text;
#define EVENT_NAME_PLACE(Class, entry) JOIN_NAMES(EVENT_NAME_PLACE_, ENTRY_KIND(entry))(Class, entry)
#define EVENT_NAME_PLACE_PLAIN(Class, name) &name,
#define EVENT_NAME_PLACE_PAIR(Class, pair) EVENT_NAME_PLACE_PAIR_NOW pair
#define EVENT_NAME_PLACE_PAIR_NOW(name, text) &name,
using EventNameList = std::vector<const std::string*> (*)();
