#pragma once

#include <algorithm>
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

// What all events share: the bindings of their layout, which copies of the object keep.
class EventBase {
 public:
  std::vector<Binding> bindings;
};

// An ordered list of callbacks that bears adding and removing while it fires: a call works on the list as it
// was at its start. An equal callback may stand in it twice; `-=` takes out the last one. Bindings of the
// layout come first; `=` replaces them too.
template <class... A>
class Event : public EventBase {
 public:
  using Handler = Delegate<void(A...)>;

  void operator=(Handler handler)
  {
    clear();
    *this += std::move(handler);
  }
  void operator+=(Handler handler)
  {
    if (!handler.callback()) return;
    auto list = handlers_ ? *handlers_ : List();
    list.push_back(std::move(handler));
    Replace(std::move(list));
  }
  void operator-=(const Handler& handler)
  {
    if (!handlers_) return;
    const auto last = std::find(handlers_->rbegin(), handlers_->rend(), handler);
    if (last == handlers_->rend()) return;
    auto list = *handlers_;
    list.erase(list.begin() + (handlers_->rend() - last - 1));
    Replace(std::move(list));
  }
  void AddOnce(Handler handler)
  {
    *this -= handler;
    *this += std::move(handler);
  }
  bool Has(const Handler& handler) const
  {
    return handlers_ && std::find(handlers_->begin(), handlers_->end(), handler) != handlers_->end();
  }
  bool empty() const { return !handlers_ && bindings.empty(); }
  size_t size() const { return bindings.size() + (handlers_ ? handlers_->size() : 0); }
  void clear()
  {
    handlers_ = nullptr;
    bindings.clear();
  }

  void operator()(A... arguments) const
  {
    const auto handlers = handlers_;
    if constexpr ((requires { Value(std::declval<std::remove_reference_t<A>>()); } && ...)) {
      if (!bindings.empty()) {
        const auto written = bindings;
        const Args own{Value(arguments)...};
        for (const Binding& binding : written) binding(own);
      }
    }
    if (!handlers) return;
    for (const Handler& handler : *handlers) handler(arguments...);
  }

 private:
  using List = std::vector<Handler>;
  void Replace(List list)
  {
    handlers_ = list.empty() ? nullptr : std::make_shared<const List>(std::move(list));
  }

  std::shared_ptr<const List> handlers_;
};
