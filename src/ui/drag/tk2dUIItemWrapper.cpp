/*
 * Gives an object events for touches that other code can listen to. The `Add` methods all go
 * through `GetMyWrap`, so listeners of one object share one wrapper, whoever comes first.
 */
#include "ui/drag/tk2dUIItemWrapper.h"

#include "platform/base/Reflection.h"

REFLECT(tk2dUIItemWrapper, Component, OnClick, OnDown, onRelease, onMoved)

Ref<tk2dUIItemWrapper> tk2dUIItemWrapper::GetMyWrap(const Ref<Object>& object)
{
  // Without an object there is no wrapper, and the `Add` methods then drop the action silently.
  if (!object) return {};
  const auto wrapper = object->Get<tk2dUIItemWrapper>();
  return wrapper ? wrapper : object->Add<tk2dUIItemWrapper>();
}

void tk2dUIItemWrapper::AddClick(const Ref<Object>& object, const Action& action)
{
  if (const auto wrapper = GetMyWrap(object)) wrapper->OnClick.AddOnce(action);
}

void tk2dUIItemWrapper::AddDown(const Ref<Object>& object, const Action& action)
{
  if (const auto wrapper = GetMyWrap(object)) wrapper->OnDown.AddOnce(action);
}

void tk2dUIItemWrapper::AddRelease(const Ref<Object>& object, const Action& action)
{
  if (const auto wrapper = GetMyWrap(object)) wrapper->onRelease.AddOnce(action);
}

void tk2dUIItemWrapper::AddMove(const Ref<Object>& object, const Action& action)
{
  if (const auto wrapper = GetMyWrap(object)) wrapper->onMoved.AddOnce(action);
}
