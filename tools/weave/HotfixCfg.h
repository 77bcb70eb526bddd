#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Classes.h"

// Which classes of the game matter to scripts. The weaver gives slots to those in the namespaces; the other
// lists help who writes a patch to find the classes that patches are mostly about. The build keeps all in
// classes.txt.
class HotfixCfg {
 public:
  using Types = std::vector<const Class*>;
  explicit HotfixCfg(const Classes& classes) : classes_(classes) {}

  Types by_namespace_KelFramework() const;
  Types by_field() const;  // picked by hand
  Types subTypes() const;  // windows, things on the map, what keeps and asks for data, cells of lists
  const std::vector<std::string>& CallLuaDelegate() const { return classes_.delegates; }
  Types GetTypesByBaseType(std::string_view baseType) const;
  // By the simple name of any of its ancestors, whatever their arguments. No class is its own.
  bool IsSubClassOf(const Class& type, std::string_view baseType) const;
  std::vector<std::string> CollectNameSpace() const;

 private:
  const Classes& classes_;
};
