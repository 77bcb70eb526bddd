#include "engine/windows/CUILoadState.h"

#include "platform/scene/Guard.h"

namespace KelEngine::UI {

bool CUILoadState::isOpening() const
{
  return (UIWindow && UIWindow->object()->activeSelf()) || (IsLoading && OpenWhenFinish);
}

void CUILoadState::DoCallback(Callback callback, const Args& args)
{
  if (IsLoading) {
    callbacksWhenFinish_.emplace_back([=, this] { callback(UIWindow.get(), args); });
  } else {
    callback(UIWindow.get(), args);
  }
}

void CUILoadState::OnUIWindowLoadedCallbacks()
{
  while (!callbacksWhenFinish_.empty()) {
    const auto callback = std::move(callbacksWhenFinish_.front());
    callbacksWhenFinish_.pop_front();
    Guard(nullptr, callback);
  }
}

}  // namespace KelEngine::UI
