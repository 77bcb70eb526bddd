#pragma once

#include <string>
#include <vector>

#include "platform/base/Macros.h"

// Declares the names of a feature's events:
//   EVENT_NAMES(OrderEvent, (FlushOrder, "OrderEvent::FlushOrder"),
//               (sFinishOrder, "OrderEvent::sFinishOrder"))
// This makes OrderEvent::FlushOrder and OrderEvent::All(), which has them in the order of declaration. For a
// name without a text, the text is the class and the name with "::" between them. The texts can be changed
// while the game runs.
#define EVENT_NAMES(Class, ...)         \
  struct Class {                        \
    EVENT_NAMES_IN(Class, __VA_ARGS__); \
  }
// The same inside of a class that has other members too.
#define EVENT_NAMES_IN(Class, ...)                           \
  FOR_EACH(EVENT_NAME, Class, __VA_ARGS__)                   \
  static std::vector<const std::string*> All()               \
  {                                                          \
    return {FOR_EACH(EVENT_NAME_PLACE, Class, __VA_ARGS__)}; \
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
