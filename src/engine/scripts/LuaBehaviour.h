#pragma once

#include <string>

#include "platform/base/Value.h"
#include "platform/scene/Component.h"

namespace KelFramework {

// Connects an object with the path of a script, and checks that it was made by `Create`. It doesn't run the
// script: `LuaComponent` and `XLuaUIController` do that.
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
