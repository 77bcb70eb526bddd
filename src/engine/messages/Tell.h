#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/base/Value.h"
#include "platform/base/Vector.h"

class Object;
struct DialogParam;

// Shows the player a message above all windows:
//   Tell::Message("extensions_unlockLevel", {level});
// The text is an id of the language tables or the words themselves. The arguments replace "{0}", "{1}" and so
// on. Before the main scene exists, these calls do nothing.
struct Tell {
  static void Message(const std::string& text, const Args& args = {});  // rises from the finger and fades out
  static void MessageAt(Vec2 pos, const std::string& text);             // rises from a point of the screen
  static void Dialog(const std::string& text, const Args& args = {});   // stays until it is closed
  static void Dialog(const DialogParam& param);                         // with buttons of its own
  static void EndDialog(const std::string& text);  // closes the dialog if it still shows this text
  // Asks before the player loses something. The red button loses it.
  static void AskToLose(const std::string& question, const std::string& loseText, const std::string& keepText,
                        const Delegate<void()>& lose, const Delegate<void()>& keep = {});
  static void Confirm(const std::string& text,
                      const Delegate<void()>& onConfirm = {});  // only its button closes it
  static void Help(Object* button, const std::string& text);    // explains what a window is for
  static void Wait(float seconds = 3);                          // with 0 it waits until `Continue`
  static void Continue();
};
