#pragma once

#include <string>
#include <vector>

#include "platform/base/EventNames.h"
#include "platform/base/Ref.h"
#include "platform/base/Value.h"

// Answers the named events of one feature: what its windows announce becomes checks, requests and changes of
// its holder. It hears every name of the feature's event class. Once it is gone, nothing that it listens to
// calls it any more.
class BaseCSEventHandler : public Tracked {
 public:
  ~BaseCSEventHandler() override { Unregister(); }

  void RegistEvent(EventNameList type);
  void RegistEvent(const std::string& name);  // one more, of another feature
  void Unregister();                          // from all names
  virtual void handler(const std::string& eventType, const Args& param) {}

 private:
  std::vector<std::string> m_ListEventTypes;
};
