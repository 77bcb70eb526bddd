#pragma once

#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/base/Event.h"

// A listener. It gets the event's name and arguments.
using CallbackDelegate = Delegate<void(const std::string& eventType, const Args& param)>;

// Sends events between features that don't know each other. A sender announces a name, and all who listen to
// that name are called in the order in which they joined. The same listener can join twice. When one throws,
// it is logged and the others are still called.
class Messenger {
 public:
  struct ListenerException : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  static void AddListener(const std::string& eventType, CallbackDelegate handler);
  static void RemoveListener(const std::string& eventType, const CallbackDelegate& handler);
  static void Broadcast(const std::string& eventType, const Args& args = {}) { Tell(eventType, args); }
  static bool Tell(const std::string& eventType, const Args& args = {});  // false when a listener has thrown
  static bool HasListener(const std::string& eventType);
  static size_t ListenerCount();  // of all names, to find listeners that are never removed
  static void MarkAsPermanent(const std::string& eventType);
  static void Cleanup();  // removes the listeners of all names but the permanent ones

 private:
  using Chain = Event<const std::string&, const Args&>;
  static std::unordered_map<std::string, Chain> eventTable;
  static std::vector<std::string> permanentMessages;
};
