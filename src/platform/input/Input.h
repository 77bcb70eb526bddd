#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vector.h"

class Object;

// A finger on the screen, or the held left button of a mouse. Points are pixels from the lower left corner.
struct Touch {
  int id = 0;
  Vec2 position, start, delta;
  Object* target = nullptr;  // the widget that it pressed
  bool hasBegun = false;     // in this frame
};

// Fingers, mouse and keys as they are in this frame.
struct Input {
  static std::vector<Touch> touches;
  static std::vector<Touch> lifted;  // those that ended in this frame
  static bool multiTouch;            // off: only the first finger counts
  static Vec2 mousePosition;
  static bool hasMouseMoved;
  static float wheel;                  // notches turned in this frame, up is positive
  static constexpr char erase = '\b';  // in `typed`: takes back the letter before
  static std::string typed;            // text entered in this frame
  static bool isClosing;               // the window was told to close

  static Vec2 AveragePosition();              // the last one after the fingers have lifted
  static float DpiFactor();                   // dpi / 160, 0.6 when unknown
  static bool Released();                     // a finger lifted anywhere in this frame
  static bool KeyDown(std::string_view key);  // pressed in this frame: "Return", "A"

  // What a test or a script does instead of a person; it counts from the next frame on.
  static void Put(int finger, std::optional<Vec2> position);  // none lifts it
  static void Type(std::string text);
  static void PressKey(std::string key);
  static void TurnWheel(float notches);

  static void Update();  // begins a frame: takes what the system reports
  static void Clear();
};
