#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

namespace KelEngine {

// A component whose end others can wait for.
class KBehaviour : public Component {
  REFLECTED
 public:
  static Event<KBehaviour*> StaticDestroyEvent;  // at the end of any of them
  static Event<> ApplicationQuitEvent;           // once
  static bool IsApplicationQuited;

  Event<KBehaviour*> DestroyEvent;
  bool IsDestroyed = false;

  virtual float TimeScale() const { return timeScale_; }
  virtual void SetTimeScale(float scale) { timeScale_ = scale; }
  virtual void Delete(float time = 0);  // with its object; no more when the program ends anyway
  virtual void DeleteSelf() { Destroy(); }

 protected:
  void OnDestroy() override;
  void OnQuit() override;

 private:
  float timeScale_ = 1;
};

}  // namespace KelEngine
