#pragma once

#include <gtest/gtest.h>

#include "core/Messenger.h"
#include "engine/GlobalBubble.h"
#include "session/DataManager.h"
#include "tests/TestTime.h"

// A setting of the game, alone.
void Set(const std::string& name, int value);

// A session whose requests are answered by the test itself.
class RequestsTest : public testing::Test {
 protected:
  RequestsTest();
  ~RequestsTest() override;

  // Its end is written down: "a=1" for a reply with that number, "a!501" for a failure.
  void Ask(const std::string& name, bool isImmediate = true);
  void Note(const std::string& event) { events += (events.empty() ? "" : " ") + event; }
  static void Answer(const std::string& elements, int code = 0);
  std::string Shown() const;

  TestTime time;
  std::vector<std::string> sent;  // what each batch would have told the server: the names of its requests
  std::string events;
  Ref<Label> message;
  Ref<Object> reconnect;
  int logins = 0;
  const CallbackDelegate onLogin = [this](const std::string&, const Args&) { logins++; };
};
