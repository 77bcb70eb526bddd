#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "platform/base/Asset.h"
#include "tools/pack/LayoutChecks.h"
#include "tools/pack/LayoutFiles.h"
#include "tools/pack/Problems.h"

// All that layouts may name by path, as far as checking needs it: atlases know their pictures but have no
// pixels, and layouts are built to see whether they can be.
class Stock {
 public:
  Stock(const std::string& content, const std::string& made, Problems& problems);  // folders

  AssetPtr Find(std::string_view path);  // "Atlas/ui.atlas/close"; none when there is no such thing
  // The archives that one needs to be whole, those that it needs only through others included.
  const std::set<std::string>& NeedsOf(const std::string& path) { return needs_[path]; }
  std::string PathOf(const std::string& layout);  // "Views/UIMask" is at "Views/UIMask.prefab"
  LayoutFiles& layouts() { return layouts_; }

 private:
  AssetPtr Make(const std::string& path);
  AssetPtr MakeLayout(const std::string& path);

  LayoutFiles layouts_;
  LayoutChecks checks_;
  std::map<std::string, std::string> files_;  // by path in small letters
  Problems& problems_;
  std::map<std::string, AssetPtr> made_;  // none for what is missing, broken or being made
  std::map<std::string, std::set<std::string>> needs_;
  std::string current_;  // what is being made, which needs all that is asked for meanwhile
};
