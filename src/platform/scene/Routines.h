#pragma once

#include <memory>
#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Routine.h"

class Component;

// Runs the routines and later calls of all components. Those that have waited longest come first.
class Routines {
 public:
  static void Start(Component* owner, const Routine& routine);
  static void Stop(Component* owner, const Routine& routine);
  static void StopAll(Component* owner, bool callsToo);
  static void Call(Component* owner, float seconds, Delegate<void()> call);
  static void CancelCalls(Component* owner, const Delegate<void()>& call);

  static void Step();        // continues those whose wait is over
  static void EndOfFrame();  // continues those that wait for the end of the frame

 private:
  struct Run;
  static void Resume(const std::shared_ptr<Run>& run);
  static bool IsReady(const Run& run);
  static void Begin(Run& run);
  static void End(Run& run);
  static void Pass(bool endOfFrame);

  static std::vector<std::shared_ptr<Run>> runs_;
};
