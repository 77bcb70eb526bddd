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
    callbacksWhenFinish.emplace_back(std::move(callback), args);
  } else {
    callback(UIWindow.get(), args);
  }
}

void CUILoadState::OnUIWindowLoadedCallbacks()
{
  while (!callbacksWhenFinish.empty()) {
    const auto [callback, args] = std::move(callbacksWhenFinish.front());
    callbacksWhenFinish.pop_front();
    Guard(nullptr, [&] { callback(UIWindow.get(), args); });
  }
}

}  // namespace KelEngine::UI
