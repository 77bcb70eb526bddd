#pragma once

#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/base/Event.h"

// What listens to the bus: told the event's name and the arguments it was sent with.
using CallbackDelegate = Delegate<void(const std::string& eventType, const Args& param)>;

// The bus on which features talk without knowing each other: whoever announces something by name reaches all
// who listen to that name, in the order of their joining. An equal listener may stand there twice. One that
// fails is logged, and the others and the sender go on.
class Messenger {
 public:
  struct ListenerException : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  static void AddListener(const std::string& eventType, CallbackDelegate handler);
  static void RemoveListener(const std::string& eventType, const CallbackDelegate& handler);
  static void Broadcast(const std::string& eventType, const Args& args = {}) { Tell(eventType, args); }
  static bool Tell(const std::string& eventType, const Args& args = {});  // false when one has failed
  static bool HasListener(const std::string& eventType) { return eventTable.contains(eventType); }
  static size_t ListenerCount();  // to all names, to find those that nobody takes away
  static void MarkAsPermanent(const std::string& eventType);
  static void Cleanup();  // forgets all names but the permanent ones

 private:
  using Chain = Event<const std::string&, const Args&>;
  static std::unordered_map<std::string, Chain> eventTable;
  static std::vector<std::string> permanentMessages;
};
