#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/Grid.h"
#include "platform/scene/Object.h"

// What a player puts a finger on: a widget by its path from the top, "UI Root/ShopPanel/Frame/Buy"; a thing
// in the town by the id of its definition; a cell; an object; or a point, as on a screen of 1280 x 720 that
// is told from the lower left corner.
class Target {
 public:
  Target(const char* path) : Target(std::string(path)) {}
  Target(const std::string& path);
  Target(int definition);
  Target(const Grid& cell);
  Target(Vec2 point);
  Target(Ref<Object> object);
  template <class T>
  requires(!std::is_same_v<T, Object>) Target(const Ref<T>& component)
      : Target(component ? component->object() : Ref<Object>())
  {
  }

  std::string name;                            // for messages
  std::function<Ref<Object>()> object;         // as it is now; none while it isn't there
  std::function<std::optional<Vec2>()> place;  // where it stands in the town; none for widgets
  std::optional<Vec2> point;
};

// Somebody in front of the screen, with one finger. Whatever it is put on comes into view first, and may take
// a while to appear; when nothing comes of it, the message tells what was in the way.
//   ASSERT_TRUE(player.Tap(cafe));
//   ASSERT_TRUE(player.Sees("OrderPanel"));
//   ASSERT_TRUE(player.Swipe({"UI Root/PlantPanel/Tulip", Grid(48, 54), Grid(50, 54)}));
class Player {
 public:
  using Result = testing::AssertionResult;

  // Lets frames pass until it is so; false when that takes too long.
  static bool Until(const std::function<bool()>& isSo);
  static void Rest(double seconds);
  static Result Sees(const std::string& window);    // open, sooner or later
  static Result Misses(const std::string& window);  // closed
  // Waits for the feast of a new level and takes the gifts. Who goes on without that does so first.
  static Result Celebrate();
  // Presents and offers that open by themselves are closed before anything else is done, unless this says so.
  static inline bool isCurious = false;
  static void CloseOffers();

  static Result Tap(const Target& target);
  static std::string AskWhy(const Target& gray);  // taps what takes no touch, and reads the answer
  static Result Hold(const Target& target, double seconds = 0.5);
  // Takes hold of the first and lets go over the last: at rest after a drag, in full motion after a swipe.
  static Result Drag(const std::vector<Target>& way, double hold = 0.5);
  static Result Swipe(const std::vector<Target>& way);
  // The same step by step, to look at what happens under the finger.
  static Result Press(const Target& target);
  static Result MoveTo(const Target& target);
  static void Lift();
  static void Type(const std::string& text);  // into the field that was tapped

 private:
  static void Show(const std::vector<Target>& targets);
  static Result Reach(const Target& target, Vec2& point);
  static Result PutDown(const Target& target);
  static Result Follow(const std::vector<Target>& way, double hold, double rest);
  static inline Vec2 finger_;
};
