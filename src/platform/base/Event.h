#pragma once

#include <memory>
#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Guard.h"
#include "platform/base/Value.h"

struct Method;

// A callback written in a layout: a method of a component, by name. With `passOwn` the event's own arguments
// go along, else the written ones.
struct Binding {
  Ref<Tracked> target;
  const Method* method = nullptr;
  Args arguments;
  bool passOwn = true;

  Value operator()(const Args& own) const;
  std::string name() const;  // for the log
};
void ReportError(const Binding& binding);

// What all events share: the bindings of their layout, which copies of the object keep, and a list of
// callbacks whose arguments only `Event` knows.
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

  std::shared_ptr<const std::vector<Handler>> handlers_;  // replaced by each change
};

// An ordered list of callbacks that bears adding and removing while it fires: a call works on the list as it
// was at its start. An equal callback may stand in it twice; `-=` takes out the last one. Bindings of the
// layout come first; `=` replaces them too. One that fails is logged, and costs neither the others their turn
// nor the one who announces something his.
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
  bool Tell(A... arguments) const  // false when one has failed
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
