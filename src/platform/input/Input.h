#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Vector.h"

class Object;
union SDL_Event;

// A finger on the screen, or the pressed left button of a mouse. Points are pixels from the lower left
// corner.
struct Touch {
  int id = 0;
  Vec2 position, start, delta;
  Object* target = nullptr;  // the widget that was pressed
  bool hasBegun = false;     // true in the first frame
  bool isDrag = false;       // it has moved farther than the finger of a tap trembles
  double beginTime = 0;
  // In the town: it has rested at the edge since before another finger came, so it only holds the tablet.
  bool isResting = false;
};

// The fingers, the mouse and the keys in this frame.
struct Input {
  static std::vector<Touch> touches;
  static std::vector<Touch> lifted;  // touches that have ended in this frame
  static double lastTouch;           // `Clock::realTime` when the player touched the screen, not only held it
  // If false, only one finger counts: the first one, unless it just rests at the edge while another one
  // touches the screen.
  static bool multiTouch;
  static Vec2 mousePosition;
  static bool hasMouseMoved;
  static float wheel;  // steps of the mouse wheel in this frame; up is positive
  // Keys that edit a text. They are in `typed`, between the letters that were typed before and after them.
  enum EditKey : char { Left = 1, Right, Home, End, Delete, Enter, Backspace = '\b' };
  static std::string typed;  // text that was typed in this frame
  // What an input method has made of the last keys. The player can still change it, so it isn't typed yet.
  static std::string composed;
  static int composedCaret;  // characters of `composed` that are before the text cursor
  static bool isClosing;     // the window must close

  static Vec2 AveragePosition();              // without fingers, the last position
  static bool IsTouched();                    // by a finger that doesn't only hold the tablet
  static float DpiFactor();                   // dpi / 160, or 0.6 if the dpi are unknown
  static bool Released();                     // whether a finger was lifted in this frame
  static bool KeyDown(std::string_view key);  // whether this key was pressed in this frame: "Return", "A"

  // For tests and scripts, which act like a player. The input counts from the next frame on.
  static void Put(int finger, std::optional<Vec2> position);  // without a position the finger is lifted
  static void Type(std::string text);
  static void Compose(std::string text, int caret);  // counts at once
  static void PressKey(std::string key);
  static void TurnWheel(float notches);

  static std::string KeepComposed();  // ends the composing, and returns what was composed
  // Input methods open their list of characters below this place, which is in pixels of the screen.
  static void TellCaret(Rect place);

  static void Update();                      // begins a frame and reads the events of the system
  static void Take(const SDL_Event& event);  // such an event
  static void Clear();
};
