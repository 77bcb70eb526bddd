#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/scene/Object.h"

// The target of a touch: the path of a widget, "UI Root/ShopPanel/Frame/Buy"; the id of a thing in the town;
// a cell; an object; or a point of a screen with 1280 x 720 pixels, from the lower left corner.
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
  std::function<Ref<Object>()> object;         // finds the object at this moment; none when it doesn't exist
  std::function<std::optional<Vec2>()> place;  // its place in the town; none for widgets
  std::optional<Vec2> point;
};

// A player who uses one finger. The camera moves to the target first, and the player waits until it appears.
// If that fails, the message tells what was in the way.
//   ASSERT_TRUE(player.Tap(cafe));
//   ASSERT_TRUE(player.Sees("OrderPanel"));
//   ASSERT_TRUE(player.Swipe({"UI Root/PlantPanel/Tulip", Grid(48, 54), Grid(50, 54)}));
class Player {
 public:
  using Result = testing::AssertionResult;

  // Runs frames until the condition is true. False when that takes too long.
  static bool Until(const std::function<bool()>& isSo);
  static void Rest(double seconds);
  static Result Sees(const std::string& window);    // waits until the window is open
  static Result Misses(const std::string& window);  // waits until the window is closed
  // Waits for the window of a new level and takes the rewards.
  static Result Celebrate();
  // Before each step, the player closes presents, offers and the window of a new level, which open by
  // themselves. When this is true, they stay open.
  static inline bool isCurious = false;
  static void CloseOffers();

  static Result Tap(const Target& target);
  static Result Pay(const Target& button);        // taps a price, twice if the game asks for it
  static std::string AskWhy(const Target& gray);  // taps a gray button and returns the text that appears
  static std::string Read(const Target& place);   // the first text that is seen there; "" when there is none
  // Waits for a dialog with this text, and taps one of its buttons.
  static Result Answer(const std::string& text, const std::string& button = "Confirm");
  static Result Hold(const Target& target, double seconds = 0.5);
  // Drags from the first target to the last. `Drag` stops before the release; `Swipe` releases while moving.
  static Result Drag(const std::vector<Target>& way, double hold = 0.5);
  static Result Swipe(const std::vector<Target>& way);
  // Single steps of a drag, to check what happens during it.
  static Result Press(const Target& target);
  static Result MoveTo(const Target& target);
  static void Lift();
  static void Type(const std::string& text);  // into the selected field
  // Taps an arrow beside the language in the settings: "Next" chooses Chinese, "Previous" English again.
  static Result ChooseLanguage(const std::string& arrow);

 private:
  static void Show(const std::vector<Target>& targets);
  static Result Reach(const Target& target, Vec2& point);
  static Result PutDown(const Target& target);
  static Result Follow(const std::vector<Target>& way, double hold, double rest);
  static inline Vec2 finger_, grip_;  // `grip_`: from the middle of a thing in the town to the finger on it
};
