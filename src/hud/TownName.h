#pragma once

#include <string>

// The name of the player's town. Until the player changes it, it has a default name, which depends on the
// language.
struct TownName {
  static void Change(const std::string& name);  // asks the server to change it
  static void Translate();                      // changes a default name into the player's language
};
