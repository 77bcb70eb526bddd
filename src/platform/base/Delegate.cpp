#include "platform/base/Delegate.h"

#include <algorithm>

bool CallbackBase::Equals(const CallbackBase& other) const
{
  const std::intptr_t *own = key(), *others = other.key();
  return this == &other || (own && others && std::equal(own, own + 2, others));
}
