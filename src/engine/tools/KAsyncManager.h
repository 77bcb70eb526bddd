#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <set>
#include <vector>

#include "engine/tools/KBehaviour.h"

namespace KelEngine {

// Runs what the chains of `KAsync` wait for: coroutines, threads, and calls that a thread hands over to the
// main thread.
class KAsyncManager : public KBehaviour {
  REFLECTED
 public:
  static KAsyncManager* Instance();  // none while the program ends

  // Can be called from any thread. The call runs once, in the next frame, in the main thread.
  static void AddMainThreadCall(std::function<void()> call);
  // Runs the work in a thread. When the work calls its `next`, the `next` given here is called in the frame
  // after.
  static Routine RunThread(std::function<void(const std::function<void()>& next)> work,
                           Delegate<void()> next);
  // Stops waiting for the running threads. A thread can't be stopped, so it runs to its end, but its result
  // is ignored.
  void StopAllThreads() { threads_.clear(); }

 protected:
  void Update() override;
  void OnDestroy() override;
  void OnQuit() override;

 private:
  struct Work {
    std::atomic<bool> isDone = false;
    std::exception_ptr error;
  };

  static std::mutex mutex_;
  static std::vector<std::function<void()>> mainThreadCalls_;
  std::set<std::shared_ptr<Work>> threads_;
};

}  // namespace KelEngine
