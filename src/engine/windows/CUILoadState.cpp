/*
 * Answers whether a window is shown or about to be, and holds back calls for it until its loading
 * is over.
 */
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
    CallbacksWhenFinish.emplace_back([=, this] { callback(UIWindow.get(), args); });
  } else {
    callback(UIWindow.get(), args);
  }
}

void CUILoadState::OnUIWindowLoadedCallbacks()
{
  while (!CallbacksWhenFinish.empty()) {
    // Taken out before the call, so the queue stays valid if the callback adds another one.
    const auto callback = std::move(CallbacksWhenFinish.front());
    CallbacksWhenFinish.pop_front();
    Guard(nullptr, callback);
  }
}

}  // namespace KelEngine::UI
