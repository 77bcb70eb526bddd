/*
 * Calls and names the bindings from layouts and keeps an event's list of callbacks. A change never
 * touches the list in use: it copies the list and puts a new one in its place, so a call in
 * progress keeps the one it started with. Add also drops dead callbacks from the copy.
 */
#include "platform/base/Event.h"

#include <algorithm>

#include "platform/base/Reflection.h"

Value Binding::operator()(const Args& own) const
{
  Tracked* thing = target.get();
  if (!thing || !method) return Value();
  // `call` takes an untyped pointer. The dynamic_cast gives the address of the complete object,
  // which can differ from that of its Tracked part.
  return method->call(dynamic_cast<void*>(thing), passOwn ? own : arguments);
}

std::string Binding::name() const
{
  const Tracked* thing = target.get();
  return (thing ? types::NameOf(typeid(*thing)) + "." : "") + (method ? method->name : "");
}

void ReportError(const Binding& binding)
{
  const Tracked* thing = binding.target.get();
  const std::string path = thing ? thing->path() : "";
  ReportError(path.empty() ? binding.name() : path + " (" + binding.name() + ")");
}

size_t EventBase::size() const
{
  const auto isAlive = [](const Handler& handler) { return handler->alive(); };
  // Dead callbacks may stay in the list until the next Add, so they aren't counted.
  return bindings.size() + (handlers_ ? std::count_if(handlers_->begin(), handlers_->end(), isAlive) : 0);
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
  std::erase_if(list, [](const Handler& other) { return !other->alive(); });
  list.push_back(std::move(handler));
  handlers_ = std::make_shared<const std::vector<Handler>>(std::move(list));
}

void EventBase::Remove(const Handler& handler)
{
  if (!Holds(handler)) return;
  auto list = *handlers_;
  const auto isSame = [&](const Handler& other) { return other->Equals(*handler); };
  // The search runs backwards, and base() is one behind the match, hence the - 1. For a, b, a it
  // removes the second a. Holds has made sure that there is a match.
  list.erase(std::find_if(list.rbegin(), list.rend(), isSame).base() - 1);
  handlers_ = list.empty() ? nullptr : std::make_shared<const std::vector<Handler>>(std::move(list));
}

bool EventBase::Holds(const Handler& handler) const
{
  return handler && handlers_ && std::any_of(handlers_->begin(), handlers_->end(), [&](const Handler& other) {
           return other->alive() && other->Equals(*handler);
         });
}
