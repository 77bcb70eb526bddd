#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Classes.h"

// Tells which classes of the game matter to scripts. The weaver gives slots to the classes in these
// namespaces. The other lists help people who write a patch to find the classes that patches usually change.
// The build writes all of them to `classes.txt`.
class HotfixCfg {
 public:
  using Types = std::vector<const Class*>;
  explicit HotfixCfg(const Classes& classes) : classes_(classes) {}

  Types by_namespace_KelFramework() const;
  Types by_field() const;  // chosen by hand
  Types subTypes() const;  // windows, things on the map, classes that keep or request data, cells of lists
  const std::vector<std::string>& CallLuaDelegate() const { return classes_.delegates; }
  Types GetTypesByBaseType(std::string_view baseType) const;
  // Whether one of the class's ancestors has this simple name, whatever its template arguments. A class isn't
  // its own ancestor.
  bool IsSubClassOf(const Class& type, std::string_view baseType) const;
  std::vector<std::string> CollectNameSpace() const;

 private:
  const Classes& classes_;
};
