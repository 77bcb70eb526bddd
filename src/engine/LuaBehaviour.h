#pragma once

#include <string>

#include "platform/base/Value.h"
#include "platform/scene/Component.h"

namespace KelFramework {

// Ties an object to the path of a script, and checks that it was made in the right way. It runs nothing
// itself: the game's scripts run in `LuaComponent` and `XLuaUIController`.
//   LuaBehaviour::Create(object, "Town/Mill");
class LuaBehaviour : public Component {
  REFLECTED
 public:
  static inline bool CacheMode = true;
  std::string LuaPath;

  static Ref<LuaBehaviour> Create(const Ref<Object>& attach, const std::string& luaPath);
  virtual void Init(const std::string& luaPath);
  Value CallLuaFunction(const std::string& function, const Args& args = {});
  void Reload() {}

 protected:
  void Awake() override;
  void Start() override;
  void Update() override { CallLuaFunction("Update"); }
  void LateUpdate() override { CallLuaFunction("LateUpdate"); }

 private:
  bool _safeCreate = false;
};

}  // namespace KelFramework

struct LuaBehaivourExtensions {
  static Ref<KelFramework::LuaBehaviour> AddLuaComponent(const Ref<Object>& gameObj,
                                                         const std::string& luaPath)
  {
    return KelFramework::LuaBehaviour::Create(gameObj, luaPath);
  }
};
