#pragma once

#include <string>
#include <vector>

#include "platform/base/EventNames.h"
#include "platform/base/Value.h"

// Answers the named events of one feature: what its windows announce becomes checks, requests and changes of
// its holder. It hears every name of the feature's event class.
class BaseCSEventHandler {
 public:
  virtual ~BaseCSEventHandler() = default;

  void RegistEvent(EventNameList type);
  void Unregister();  // what the last `RegistEvent` joined
  virtual void handler(const std::string& eventType, const Args& param) {}

 private:
  std::vector<std::string> m_ListEventTypes;
};
