/*
 * Gives layout tests something to fill in: Kitchen takes values, references, lists, a map and
 * callbacks, Bell has a required reference, and Recipe is an asset that lives without objects.
 * Serve and Close append to a log, which shows the calls that arrived, with their arguments and
 * order.
 */
#pragma once

#include <map>

#include "platform/assets/Template.h"
#include "platform/base/Asset.h"
#include "platform/base/Event.h"
#include "platform/tween/Curve.h"
#include "platform/widgets/Label.h"

// A component with fields of every kind, which layouts can set.

ENUM(Meal, Breakfast, Lunch)

struct Course {
  REFLECTED_RECORD
  std::string name;
  Ref<Object> plate;
  std::vector<Course> sides;
};

class Kitchen : public Component {
  REFLECTED
 public:
  int cooks = 0;
  Meal meal = Meal::Breakfast;
  // Starts at ones to show what a layout leaves alone: "0 2" gives (0, 2, 1).
  Vec3 door{1, 1, 1};
  std::vector<Vec2> corners;
  Ref<Object> stove;
  Ref<Label> sign;
  std::vector<Ref<Object>> tables;
  TemplatePtr waiter;
  Ref<Component> guest;
  Curve heat;
  Course best;
  std::vector<std::shared_ptr<Course>> menu;
  std::map<int, std::string> cellar;
  Event<int> onServe;
  Delegate<int()> countGuests;

  void Serve(int dish) { log += "serve " + std::to_string(dish) + ";"; }
  void Serve(int dish, std::string to) { log += "serve " + std::to_string(dish) + " to " + to + ";"; }
  void Close() { log += "close;"; }
  int Guests() { return 7; }
  std::string log;
};

class Bell : public Component {
  REFLECTED
 public:
  Ref<Label> words;  // must be set in a layout
};

struct Recipe : Asset {
  REFLECTED_RECORD
  int minutes = 0;
  std::vector<Course> courses;
};
