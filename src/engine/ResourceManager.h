#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/KelSingleInstance.h"

class Archive;

namespace Kel {

// Somebody who waits for an asset of an archive.
struct AsssetBundleBack {
  std::string abName;
  Delegate<void(const Value& asset)> callBack;
};

// An archive that scripts have asked for, open or still opening.
struct AsssetBundleRes {
  std::shared_ptr<Archive> assetBundle;
  std::vector<AsssetBundleBack> callBackList;
};

// Fetches assets for scripts, which find it through `LuaHelper`, and keeps them for the rest of the run. A
// template arrives as its object, ready to be cloned, any other asset as itself, and what there isn't as
// none.
class ResourceManager : public KelSingleInstance<ResourceManager> {
  REFLECTED
 public:
  using Callback = Delegate<void(const Value& asset)>;

  void LoadResource(const std::string& abName, const Callback& callBack);
  // One of several in an archive, also by a part of its name.
  void LoadResource(const std::string& packName, const std::string& abName, const Callback& callBack);

 private:
  void CallBackAssetBundle(const std::string& assetPath, const std::shared_ptr<Archive>& assetBundle);

  std::map<std::string, AsssetBundleRes> assetCacheList;
};

}  // namespace Kel
