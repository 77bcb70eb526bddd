#pragma once

#include <string>

#include "engine/scripts/XLuaFramework.h"

// Makes a method of the game fail at each call, until this object is destroyed:
//   const Broken truck("TrackCtrller", "eGrid");
class Broken {
 public:
  Broken(const std::string& type, const std::string& method) : place_("'" + type + "', '" + method + "'")
  {
    Patch("function() error('broken') end");
  }
  ~Broken() { Patch("nil"); }
  Broken(const Broken&) = delete;

 private:
  void Patch(const std::string& function) const
  {
    XLuaFramework::instance->luaEnv.Run("patch(" + place_ + ", " + function + ")", "test");
  }
  std::string place_;
};
