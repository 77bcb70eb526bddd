#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/news/EventCall.h"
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
  // The method gets the event's arguments as its own types, see `EventCall`.
  template <class H, class R, class... A>
  void On(const std::string& event, R (H::*method)(A...))
  {
    On(event, EventCall::Typed(Delegate<R(A...)>(static_cast<H*>(this), method)));
  }
  template <class R, class... A>
  void On(const std::string& event, R (*method)(A...))
  {
    On(event, EventCall::Typed(Delegate<R(A...)>(method)));
  }
  void On(const std::string& event, const Delegate<void(const Args&)>& method);

 private:
  std::vector<std::string> m_ListEventTypes;
  std::unordered_map<std::string, Delegate<void(const Args&)>> methods_;
};
