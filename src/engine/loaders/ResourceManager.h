#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/basics/KelSingleInstance.h"

class Archive;

namespace Kel {

// A request for an asset that waits until its archive is open.
struct AsssetBundleBack {
  std::string abName;
  Delegate<void(const Value& asset)> callBack;
};

// An archive that scripts have asked for. It may still be opening.
struct AsssetBundleRes {
  bool IsComplete() const { return assetBundle != nullptr; }

  std::shared_ptr<Archive> assetBundle;
  std::vector<AsssetBundleBack> callBackList;
};

// Loads assets for scripts, which reach it through `LuaHelper`, and keeps them until the game ends. A
// template is returned as its object, ready to be cloned. When an asset doesn't exist, the script gets none.
class ResourceManager : public KelSingleInstance<ResourceManager> {
  REFLECTED
 public:
  using Callback = Delegate<void(const Value& asset)>;

  void LoadResource(const std::string& abName, const Callback& callBack);
  // Loads one asset of an archive. A part of its name is enough.
  void LoadResource(const std::string& packName, const std::string& abName, const Callback& callBack);

 private:
  void CallBackAssetBundle(const std::string& assetPath, const std::shared_ptr<Archive>& assetBundle);

  std::map<std::string, AsssetBundleRes> assetCacheList;
};

}  // namespace Kel
