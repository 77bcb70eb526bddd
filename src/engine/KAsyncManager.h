#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <set>
#include <vector>

#include "engine/KBehaviour.h"

namespace KelEngine {

// Runs what the chains of `KAsync` wait for: routines, threads, and calls that a thread leaves for the main
// one.
class KAsyncManager : public KBehaviour {
  REFLECTED
 public:
  static KAsyncManager* Instance();  // none once the program ends

  // From any thread. Each call is made once, in the next frame.
  static void AddMainThreadCall(std::function<void()> call);
  // Runs the work beside the game; `next` is called in the frame after it has called its own.
  static Routine RunThread(std::function<void(const std::function<void()>& next)> work,
                           Delegate<void()> next);
  // Nobody waits any longer for those that run now. A thread can't be killed: it goes on to its own end.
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
