/*
 * Connects worker threads with the main thread through one component that is created on demand.
 * Threads leave calls in a list guarded by `mutex_`, and `Update` runs them. `RunThread` instead
 * checks a flag every frame and continues the chain when the thread has set it.
 */
#include "engine/tools/KAsyncManager.h"

#include <thread>

#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"

namespace KelEngine {

REFLECT(KAsyncManager, KBehaviour)

std::mutex KAsyncManager::mutex_;
std::vector<std::function<void()>> KAsyncManager::mainThreadCalls_;

namespace {

const std::thread::id mainThread = std::this_thread::get_id();

}  // namespace

KAsyncManager* KAsyncManager::Instance()
{
  static Ref<KAsyncManager> instance;
  if (IsApplicationQuited) return nullptr;
  if (instance) return instance.get();
  const Ref<Object> holder = Object::New("[AsyncManager]");
  Scene::Keep(holder);
  instance = holder->Add<KAsyncManager>();
  return instance.get();
}

void KAsyncManager::AddMainThreadCall(std::function<void()> call)
{
  // Only the main thread may create the manager here, since that adds an object to the scene.
  // Calls from other threads just wait in the list.
  if (std::this_thread::get_id() == mainThread) Instance();
  const std::lock_guard lock(mutex_);
  mainThreadCalls_.push_back(std::move(call));
}

Routine KAsyncManager::RunThread(std::function<void(const std::function<void()>& next)> work,
                                 Delegate<void()> next)
{
  const auto state = std::make_shared<Work>();
  Instance()->threads_.insert(state);
  std::thread([work, state] {
    try {
      work([state] { state->isDone = true; });
    } catch (...) {
      // After `isDone` is set the main thread may already be reading `error`, so a later exception
      // is dropped.
      if (state->isDone) return;
      // Store the error before the flag: whoever sees `isDone` then also sees the error.
      state->error = std::current_exception();
      state->isDone = true;
    }
  }).detach();

  while (!state->isDone) co_await Frame();
  KAsyncManager* manager = Instance();
  // Nothing to erase means `StopAllThreads` has cleared the set, so the result is ignored.
  if (!manager || manager->threads_.erase(state) == 0) co_return;
  if (state->error) std::rethrow_exception(state->error);
  next();
}

void KAsyncManager::Update()
{
  std::unique_lock lock(mutex_);
  // Empty the list under the lock but run the calls without it. A call may add another one, which
  // would otherwise block on the same mutex; it runs in a later update.
  const auto calls = std::exchange(mainThreadCalls_, {});
  lock.unlock();
  for (const auto& call : calls) Guard(object().get(), call);
}

void KAsyncManager::OnDestroy()
{
  KBehaviour::OnDestroy();
  StopAllThreads();
}

void KAsyncManager::OnQuit()
{
  KBehaviour::OnQuit();
  StopAllThreads();
}

}  // namespace KelEngine
