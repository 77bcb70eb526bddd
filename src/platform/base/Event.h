#pragma once

#include <memory>
#include <vector>

#include "platform/base/Delegate.h"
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
};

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
  // Logs what one threw.
  static void Report(const Binding& binding);
  static void Report(const CallbackBase& handler);

  std::shared_ptr<const std::vector<Handler>> handlers_;  // replaced by each change
};

// An ordered list of callbacks that bears adding and removing while it fires: a call works on the list as it
// was at its start. An equal callback may stand in it twice; `-=` takes out the last one. Bindings of the
// layout come first; `=` replaces them too.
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

  // What one throws ends the call, and reaches the caller.
  void operator()(A... arguments) const { Call(false, arguments...); }
  // What one throws is logged with its place, and harms neither the others nor the caller.
  void CallEach(A... arguments) const { Call(true, arguments...); }

 private:
  void Call(bool isEachAlone, A... arguments) const
  {
    const auto handlers = handlers_;
    if constexpr ((requires { Value(std::declval<std::remove_reference_t<A>>()); } && ...)) {
      if (!bindings.empty()) {
        const auto written = bindings;
        const Args own{Value(arguments)...};
        for (const Binding& binding : written) {
          try {
            binding(own);
          } catch (...) {
            if (!isEachAlone) throw;
            Report(binding);
          }
        }
      }
    }
    if (!handlers) return;
    for (const auto& handler : *handlers) {
      try {
        if (handler->alive()) static_cast<const typename Handler::Callback&>(*handler).Call(arguments...);
      } catch (...) {
        if (!isEachAlone) throw;
        Report(*handler);
      }
    }
  }
};
