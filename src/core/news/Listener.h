#pragma once

#include <string>

#include "core/news/EventCall.h"
#include "core/news/Messenger.h"

enum class Hears { WhileShown, Always };

// Something that listens to events by name, as the event handlers do. A component says once, in its `Awake`
// or `InitPanel`, which method answers which event:
//   On(OrderEvent::ButtonRedHint, &OrderCtrller::UpdateBoard);
// A component hears only while it is shown, unless it asks for more. The method gets the event's arguments as
// its own types, see `EventCall`; or it takes the event's name and all arguments.
class Listener {
 protected:
  template <class C, class R, class... A>
  void On(const std::string& event, R (C::*method)(A...), Hears when = Hears::WhileShown)
  {
    C* const self = static_cast<C*>(this);
    const auto hear = [self, when, call = Call(Delegate<R(A...)>(self, method))](const std::string& name,
                                                                                 const Args& given) {
      if constexpr (requires { self->isOn(); }) {
        if (when == Hears::WhileShown && !self->isOn()) return;
      }
      call(name, given);
    };
    Messenger::AddListener(event, {self, hear});
  }

 private:
  static CallbackDelegate Call(const CallbackDelegate& method) { return method; }
  template <class R, class... A>
  static CallbackDelegate Call(const Delegate<R(A...)>& method)
  {
    return [call = EventCall::Typed(method)](const std::string&, const Args& given) { call(given); };
  }
};
