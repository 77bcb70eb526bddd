#pragma once

#include <memory>
#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Guard.h"
#include "platform/base/Value.h"

struct Method;

// A callback from a layout: the method of a component, found by its name. With `passOwn` it gets the event's
// arguments, otherwise those written in the layout.
struct Binding {
  Ref<Tracked> target;
  const Method* method = nullptr;
  Args arguments;
  bool passOwn = true;

  Value operator()(const Args& own) const;
  std::string name() const;  // for the log
};
void ReportError(const Binding& binding);

// Base of all events. It has the bindings from the layout, which copies of the object get too, and the list
// of callbacks. Only `Event` knows their arguments.
class EventBase {
 public:
  std::vector<Binding> bindings;

  bool empty() const { return size() == 0; }
  size_t size() const;
  void clear();

 protected:
  using Handler = std::shared_ptr<const CallbackBase>;

  void Add(Handler handler);
  void Remove(const Handler& handler);
  bool Holds(const Handler& handler) const;

  std::shared_ptr<const std::vector<Handler>> handlers_;  // replaced by a new list at each change
};

// A list of callbacks that are called in their order. Callbacks may be added and removed during a call; the
// call uses the list from its start. The same callback may be in the list twice, and `-=` removes the last
// one. Callbacks of destroyed objects are forgotten. Bindings from the layout come first; `=` replaces them
// too. If a callback throws, this is logged and the others are still called.
template <class... A>
class Event : public EventBase {
 public:
  using Handler = Delegate<void(A...)>;

  void operator=(const Handler& handler)
  {
    clear();
    Add(handler.callback());
  }
  void operator+=(const Handler& handler) { Add(handler.callback()); }
  void operator-=(const Handler& handler) { Remove(handler.callback()); }
  void AddOnce(const Handler& handler)
  {
    *this -= handler;
    *this += handler;
  }
  bool Has(const Handler& handler) const { return Holds(handler.callback()); }

  void operator()(A... arguments) const { Tell(arguments...); }
  bool Tell(A... arguments) const  // false when a callback has thrown
  {
    bool areWell = true;
    const auto handlers = handlers_;
    if constexpr ((requires { Value(std::declval<std::remove_reference_t<A>>()); } && ...)) {
      if (!bindings.empty()) {
        const auto written = bindings;
        const Args own{Value(arguments)...};
        for (const Binding& binding : written) areWell &= Guard(binding, [&] { binding(own); });
      }
    }
    if (!handlers) return areWell;
    for (const auto& handler : *handlers) {
      if (!handler->alive()) continue;
      const auto& callback = static_cast<const typename Handler::Callback&>(*handler);
      areWell &= Guard(handler.get(), [&] { callback.Call(arguments...); });
    }
    return areWell;
  }
};
