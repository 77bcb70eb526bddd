/*
 * Compares callbacks and names them for the log. An error is reported with the path of the
 * receiver and the callback's name, or with the name alone if there is no path.
 */
#include "platform/base/Delegate.h"

#include <algorithm>

#include "platform/base/Event.h"
#include "platform/base/Guard.h"
#include "platform/base/Reflection.h"

bool CallbackBase::Equals(const CallbackBase& other) const
{
  const std::intptr_t *own = key(), *others = other.key();
  // Callbacks without a key equal only themselves.
  return this == &other || (own && others && std::equal(own, own + 2, others));
}

std::string CallbackBase::name() const
{
  if (const Binding* written = binding()) return written->name();
  const std::string type = types::NameOf(owner());
  return type.substr(0, type.find('('));
}

void ReportError(const CallbackBase* callback)
{
  if (!callback) return ReportError(nullptr);
  const Tracked* receiver = callback->receiver();
  const std::string path = receiver ? receiver->path() : "";
  ReportError(path.empty() ? callback->name() : path + " (" + callback->name() + ")");
}
