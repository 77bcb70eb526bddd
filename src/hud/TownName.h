#pragma once

#include <string>

// What the player's town is called. Until somebody gives it a name it keeps its first one, which is another
// in each language.
struct TownName {
  static void Change(const std::string& name);  // asks the server
  static void Translate();                      // a first name into the player's language
};
