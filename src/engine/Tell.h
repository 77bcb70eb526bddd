#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/base/Value.h"
#include "platform/base/Vector.h"

class Object;
struct DialogParam;

// Tells the player something, over all windows:
//   Tell::Message("extensions_unlockLevel", {level});
// A text is an id of the language tables or the words themselves; the arguments fill its places. Nothing
// happens until the main scene stands.
struct Tell {
  static void Message(const std::string& text, const Args& args = {});  // rises from the finger and fades
  static void MessageAt(Vec2 pos, const std::string& text);             // from a point of the screen
  static void Dialog(const std::string& text, const Args& args = {});   // stays until it is closed
  static void Dialog(const DialogParam& param);                         // with buttons of its own
  static void Confirm(const std::string& text,
                      const Delegate<void()>& onConfirm = {});  // only its button closes it
  static void Help(Object* button, const std::string& text);    // what a window is about
  static void Wait(float seconds = 3);                          // 0: until `Continue`
  static void Continue();
};
