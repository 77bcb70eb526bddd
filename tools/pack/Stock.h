#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "platform/base/Asset.h"
#include "tools/pack/LayoutChecks.h"
#include "tools/pack/LayoutFiles.h"
#include "tools/pack/Problems.h"

// Everything that layouts may name by its path, made only as far as the checks need it: atlases know their
// pictures but have no pixels, and layouts are built to see whether that works.
class Stock {
 public:
  Stock(const std::string& content, const std::string& made, Problems& problems);  // both are folders

  // Such as "Atlas/ui.atlas/close"; nullptr when there is no such thing.
  AssetPtr Find(std::string_view path);
  // The archives that this one needs, also those that it needs only through others.
  const std::set<std::string>& NeedsOf(const std::string& path) { return needs_[path]; }
  std::string PathOf(const std::string& layout);  // "Views/UIMask" is at "Views/UIMask.prefab"
  LayoutFiles& layouts() { return layouts_; }

 private:
  AssetPtr Make(const std::string& path);
  AssetPtr MakeLayout(const std::string& path);

  LayoutFiles layouts_;
  LayoutChecks checks_;
  std::map<std::string, std::string> files_;  // the keys are paths in small letters
  Problems& problems_;
  std::map<std::string, AssetPtr> made_;  // nullptr for what is missing, broken or still being made
  std::map<std::string, std::set<std::string>> needs_;
  std::string current_;  // what is being made now; it needs everything that is asked for meanwhile
};
