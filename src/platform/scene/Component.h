#pragma once

#include <string>

#include "platform/base/Delegate.h"
#include "platform/base/Ref.h"
#include "platform/base/Reflected.h"
#include "platform/base/Routine.h"

class Object;
class Panel;
class Renderer;
struct TypeInfo;

// A part of a scene object that gives it a function. The scene calls these methods, and a class overrides
// those that it needs:
//   Awake: once, when the object becomes active for the first time; all reflected fields are set
//   OnEnable, OnDisable: when the component or its object is switched on or off
//   Start: once, before the first Update
//   Update, LateUpdate: in each frame
// Exceptions are logged and end only the current call.
class Component : public Tracked {
 public:
  static const TypeInfo& StaticType();
  virtual const TypeInfo& typeInfo() const { return StaticType(); }

  // Faster than a cast. The drawing calls this for every component in each frame.
  virtual Renderer* AsRenderer() { return nullptr; }
  virtual Panel* AsPanel() { return nullptr; }

  std::string id;  // in layouts, distinguishes components of the same class on one object

  Ref<Object> object() const;
  std::string path() const override;  // the path of its object
  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool isOn() const { return isOn_; }  // enabled, and its object is active in the scene
  void Destroy();
  void DestroyNow();

  // Runs the routine at once until its first wait. The routine ends when it is stopped, when this component
  // is destroyed, and when its object is hidden. It doesn't start on a hidden object.
  void StartRoutine(const Routine& routine);
  void StopRoutine(const Routine& routine);
  void StopRoutines();
  // Calls `call` later, even if the object is hidden then.
  void CallLater(float seconds, Delegate<void()> call);
  void CancelCalls(const Delegate<void()>& call);

 protected:
  virtual void Awake() {}
  virtual void OnEnable() {}
  virtual void Start() {}
  virtual void Update() { updates_ = false; }  // not overridden, so it needn't be called again
  virtual void LateUpdate() { lateUpdates_ = false; }
  virtual void OnDisable() {}
  virtual void OnDestroy() {}
  virtual void OnPause(bool paused) {}
  virtual void OnFocus(bool focused) {}
  virtual void OnQuit() {}

 private:
  friend class Object;
  friend struct Scene;
  friend class Updates;
  friend class Routines;

  void TurnOn();
  void TurnOff();
  void End();  // calls the last methods; the memory is freed at the end of the frame

  Object* object_ = nullptr;
  int waits_ = 0;  // number of routines and later calls
  bool enabled_ = true;
  bool isAwake_ = false;
  bool isOn_ = false;
  bool isStarted_ = false;
  bool updates_ = true;
  bool lateUpdates_ = true;
  int startSlot_ = -1, updateSlot_ = -1, lateUpdateSlot_ = -1;
};
