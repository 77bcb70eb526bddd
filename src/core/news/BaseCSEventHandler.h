#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "platform/base/EventNames.h"
#include "platform/base/Ref.h"
#include "platform/base/Value.h"

// Base of the event handlers. A feature has one: it hears what the feature's windows announce, checks it,
// sends requests and changes the feature's data holder. Its constructor says which method answers which
// event:
//   On(OrderEvent::sTearOrder, &OrderHandler::TearOrder);
// When the handler is destroyed, it stops listening.
class BaseCSEventHandler : public Tracked {
 public:
  ~BaseCSEventHandler() override { Unregister(); }

  void RegistEvent(EventNameList type);
  void RegistEvent(const std::string& name);  // listens to one more event, of another feature
  void Unregister();                          // stops listening to all events
  // Called for all these events; it calls the method that belongs to the event. Override it only to treat
  // many events alike.
  virtual void handler(const std::string& eventType, const Args& param);

 protected:
  // The method gets the event's arguments as its own types. Missing ones are empty, surplus ones are left
  // out. It isn't called without a record that it takes by `shared_ptr`. A single `const Args&` gets them all
  // as they are.
  template <class H, class R, class... A>
  void On(const std::string& event, R (H::*method)(A...))
  {
    On(event, Delegate<R(A...)>(static_cast<H*>(this), method));
  }
  template <class R, class... A>
  void On(const std::string& event, R (*method)(A...))
  {
    On(event, Delegate<R(A...)>(method));
  }
  template <class R, class... A>
  void On(const std::string& event, const Delegate<R(A...)>& method)
  {
    On(event, [call = Value(method)](const Args& given) {
      size_t place = 0;
      if ((HasRecord<std::remove_cvref_t<A>>(given, place++) && ...)) call.Call(given);
    });
  }
  void On(const std::string& event, const Delegate<void(const Args&)>& method);

 private:
  template <class T>
  static bool HasRecord(const Args& given, size_t place)
  {
    if constexpr (requires { typename T::element_type; }) return place < given.size() && given[place].Is<T>();
    return true;
  }

  std::vector<std::string> m_ListEventTypes;
  std::unordered_map<std::string, Delegate<void(const Args&)>> methods_;
};
