/*
 * Fetches a web address in a coroutine that polls the request once a frame, then keeps the answer
 * and the times from which size and speed are worked out.
 */
#include "engine/loaders/KWWWLoader.h"

#include "engine/loaders/KResourceModule.h"
#include "platform/base/Clock.h"

namespace KelEngine {

Event<std::string> KWWWLoader::WWWFinishCallback;

std::shared_ptr<KWWWLoader> KWWWLoader::Load(
    const std::string& url, const Delegate<void(bool isOk, const std::shared_ptr<WebRequest>& www)>& callback)
{
  return AutoNew(url, LoaderMode::Async, callback, &KWWWLoader::Www);
}

void KWWWLoader::Init(LoaderMode)
{
  const auto self = std::static_pointer_cast<KWWWLoader>(shared_from_this());
  KResourceModule::Instance()->StartRoutine(Run(self));
}

Routine KWWWLoader::Run(std::shared_ptr<KWWWLoader> loader)
{
  const auto www = WebRequest::Get(loader->Url());
  loader->BeginLoadTime = Clock::realTime;
  while (!www->done()) {
    loader->SetProgress(www->progress());
    co_await Frame();
  }
  loader->FinishLoadTime = Clock::realTime;
  // A loader that was disposed while the request ran counts as failed: it keeps no answer and
  // sends no event.
  const bool isWanted = www->error().empty() && !loader->IsReadyDisposed();
  if (isWanted) {
    loader->www_ = www;
    // Sent before `OnFinish`, when `Www` already returns the answer.
    WWWFinishCallback(loader->Url());
  }
  loader->OnFinish(isWanted);
}

int KWWWLoader::Size() const
{
  return www_ ? static_cast<int>(www_->text().size()) : 0;
}

float KWWWLoader::LoadSpeed() const
{
  const float seconds = FinishLoadTime - BeginLoadTime;
  // While the first request runs, the finish time is still 0, so the difference isn't positive and
  // the speed is 0. Afterwards 204800 bytes in 2 seconds give 100.
  return seconds > 0 ? static_cast<float>(Size()) / 1024 / seconds : 0;
}

std::string KWWWLoader::Desc() const
{
  // The division drops the rest: 12800 bytes give "12K", and less than 1024 give "0K".
  return std::to_string(Size() / 1024) + "K";
}

void KWWWLoader::DoDispose()
{
  www_ = nullptr;
}

}  // namespace KelEngine
