#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

namespace KelEngine {

// A component that tells others when it is destroyed.
class KBehaviour : public Component {
  REFLECTED
 public:
  static Event<KBehaviour*> StaticDestroyEvent;  // sent when any of them is destroyed
  static Event<> ApplicationQuitEvent;           // sent once
  static bool IsApplicationQuited;

  Event<KBehaviour*> DestroyEvent;
  bool IsDestroyed = false;

  virtual float TimeScale() const { return timeScale_; }
  virtual void SetTimeScale(float scale) { timeScale_ = scale; }
  virtual void Delete(float time = 0);  // destroys its object too; does nothing while the program ends
  virtual void DeleteSelf() { Destroy(); }

 protected:
  void OnDestroy() override;
  void OnQuit() override;

 private:
  float timeScale_ = 1;
};

}  // namespace KelEngine
