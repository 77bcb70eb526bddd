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

// A part of a scene object that does something. The scene calls its hooks; a class overrides those it needs:
// Awake once, when it first stands in the running scene with all listed fields set; OnEnable and OnDisable as
// it is switched on and off, by itself or with its object; Start once, before the first Update; then Update
// and LateUpdate each frame. What a hook throws is logged and ends that call only.
class Component : public Tracked {
 public:
  static const TypeInfo& StaticType();
  virtual const TypeInfo& typeInfo() const { return StaticType(); }

  // Quick answers for the drawing, which asks every component each frame.
  virtual Renderer* AsRenderer() { return nullptr; }
  virtual Panel* AsPanel() { return nullptr; }

  std::string id;  // tells several of one class on an object apart, in layouts

  Ref<Object> object() const;
  std::string path() const override;  // that of its object
  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool isOn() const { return isOn_; }  // enabled, on an object that is active in the scene
  void Destroy();
  void DestroyNow();

  // Runs the first stretch at once. A routine ends when it is stopped, when this component goes and when its
  // object is hidden; on a hidden object it doesn't begin.
  void StartRoutine(const Routine& routine);
  void StopRoutine(const Routine& routine);
  void StopRoutines();
  // Calls go on while the object is hidden.
  void CallLater(float seconds, Delegate<void()> call);
  void CancelCalls(const Delegate<void()>& call);

 protected:
  virtual void Awake() {}
  virtual void OnEnable() {}
  virtual void Start() {}
  virtual void Update() { updates_ = false; }  // only classes that override it are called each frame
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
  void End();  // the last hooks; the memory is freed at the end of the frame

  Object* object_ = nullptr;
  int waits_ = 0;  // routines and later calls
  bool enabled_ = true;
  bool isAwake_ = false;
  bool isOn_ = false;
  bool isStarted_ = false;
  bool updates_ = true;
  bool lateUpdates_ = true;
  int startSlot_ = -1, updateSlot_ = -1, lateUpdateSlot_ = -1;
};
