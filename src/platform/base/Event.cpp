#include "platform/base/Event.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"

Value Binding::operator()(const Args& own) const
{
  Tracked* thing = target.get();
  if (!thing || !method) return Value();
  return method->call(dynamic_cast<void*>(thing), passOwn ? own : arguments);
}

void EventBase::Report(const Binding& binding)
{
  const std::string place = binding.target ? binding.target->path() + ": " : "";
  Log::WriteCaught(place + binding.method->name);
}

void EventBase::Report(const CallbackBase& handler)
{
  const Tracked* receiver = handler.receiver();
  Log::WriteCaught(receiver ? receiver->path() : "");
}

size_t EventBase::size() const
{
  return bindings.size() + (handlers_ ? handlers_->size() : 0);
}

void EventBase::clear()
{
  handlers_ = nullptr;
  bindings.clear();
}

void EventBase::Add(Handler handler)
{
  if (!handler) return;
  auto list = handlers_ ? *handlers_ : std::vector<Handler>();
  list.push_back(std::move(handler));
  handlers_ = std::make_shared<const std::vector<Handler>>(std::move(list));
}

void EventBase::Remove(const Handler& handler)
{
  if (!Holds(handler)) return;
  auto list = *handlers_;
  const auto isSame = [&](const Handler& other) { return other->Equals(*handler); };
  list.erase(std::find_if(list.rbegin(), list.rend(), isSame).base() - 1);
  handlers_ = list.empty() ? nullptr : std::make_shared<const std::vector<Handler>>(std::move(list));
}

bool EventBase::Holds(const Handler& handler) const
{
  return handler && handlers_ && std::any_of(handlers_->begin(), handlers_->end(), [&](const Handler& other) {
           return other->Equals(*handler);
         });
}
