#include "platform/base/Event.h"

#include "platform/base/Reflection.h"

Value Binding::operator()(const Args& own) const
{
  Tracked* thing = target.get();
  if (!thing || !method) return Value();
  return method->call(dynamic_cast<void*>(thing), passOwn ? own : arguments);
}
