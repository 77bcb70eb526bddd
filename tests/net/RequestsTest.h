#pragma once

#include <gtest/gtest.h>

#include "core/news/Messenger.h"
#include "engine/messages/GlobalBubble.h"
#include "session/DataManager.h"
#include "tests/TestTime.h"

// Sets a single setting of the game.
void Set(const std::string& name, int value);

// A session in which the test answers the requests.
class RequestsTest : public testing::Test {
 protected:
  RequestsTest();
  ~RequestsTest() override;

  // Sends a request and records its end: "a=1" for an answer with this number, "a!501" for a failure.
  void Ask(const std::string& name, bool isImmediate = true);
  void Note(const std::string& event) { events += (events.empty() ? "" : " ") + event; }
  static void Answer(const std::string& elements, int code = 0);
  std::string Shown() const;

  TestTime time;
  std::vector<std::string> sent;  // the names of the requests in each batch that was sent
  std::string events;
  Ref<Label> message;
  Ref<Object> reconnect;
  int logins = 0;
  const CallbackDelegate onLogin = [this](const std::string&, const Args&) { logins++; };
};
