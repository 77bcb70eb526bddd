/*
 * Sends requests through the real HTTP sender, mostly with a file as the server, so that a test
 * decides what the answer is by writing that file. Outcomes are gathered in events: "a=8" is an
 * answer to request a, and "a!-2" its failure. The first test needs no sender and looks only at
 * how a batch is written.
 */
#include "net/HttpRequest.h"

#include "core/time/ServerTime.h"
#include "net/RequestQueueManager.h"
#include "net/ServiceManager.h"
#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/net/RequestsTest.h"

using HttpRequestTest = RequestsTest;

TEST_F(HttpRequestTest, CarryPlayersTextsWhole)
{
  // The text holds signs with a meaning of their own in an address, in JSON or in a format string,
  // and letters beyond ASCII.
  const std::string text = "50% & \"more\"=\xC3\xBC{0}";
  const RequestPackerData batch({std::make_shared<Request>("mail.send", Args{7, text})});
  const std::string written = R"(["mail.send",[7,"50% & \"more\"=)"
                              "\xC3\xBC"
                              R"({0}"]])";
  std::vector<std::string> names;
  for (const auto& field : Text::Split(batch.GetUrlParam(), "&")) {
    names.push_back(field.substr(0, field.find('=')));
  }
  // An unescaped & from the text would show up here as a fifth field.
  EXPECT_EQ(names, (std::vector<std::string>{"*", "halt", "sign", "qbId"}));
  EXPECT_EQ(batch.GetWWWFrom("http://host/?dev=1").back().second, "[" + written + "]");
  Set("IsZip", 1);
  const auto zipped = FromBase64(batch.GetWWWFrom("http://host/").back().second);
  ASSERT_TRUE(zipped);
  EXPECT_EQ(Decompress(*zipped, 1000), "[" + written + "]");
}

TEST_F(HttpRequestTest, TakeOnlyAnswersOfTheGameServer)
{
  const TestFolder folder;
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("file://" + (folder / "reply")));
  // Each reply misses one thing: being a JSON object, a code that is a number, or a msg that is a
  // list.
  for (const char* reply : {"", "<html>", "[]", "{}", R"({"gmt":1,"code":"0","msg":[1]})",
                            R"({"gmt":1,"code":0,"msg":{}})", R"({"gmt":1,"msg":[1]})"}) {
    SCOPED_TRACE(reply);
    Files::Write(folder / "reply", reply);
    events.clear();
    Ask("a");
    time.Pass(1);
    EXPECT_EQ(events, "a!-2");
    EXPECT_TRUE(reconnect->activeSelf());
    // Hides the window and empties the queue, so that the next reply is judged by itself.
    reconnect->SetActive(false);
    RequestQueueManager::Instance()->Dispose();
  }
  Files::Write(folder / "reply", R"({"gmt":5000,"code":0,"msg":[8]})");
  events.clear();
  Ask("a");
  time.Pass(0.1);
  EXPECT_EQ(events, "a=8");
  EXPECT_NEAR(ServerTime::Now(), 5000, 1);
}

TEST_F(HttpRequestTest, TakeAnAnswerThatCameDuringALongFrame)
{
  const TestFolder folder;
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("file://" + (folder / "reply")));
  Files::Write(folder / "reply", R"({"gmt":5000,"code":0,"msg":[8]})");
  Ask("a");
  // A single frame of 60 s is longer than the time limit, which lies between 29 and 32 s as the
  // last test shows. The answer must be looked at before the limit is.
  time.Pass(60, 60);
  EXPECT_EQ(events, "a=8");
  EXPECT_FALSE(reconnect->activeSelf());
}

TEST_F(HttpRequestTest, OutlastAShortLossOfTheConnection)
{
  const TestFolder folder;
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("file://" + (folder / "reply")));
  // There is no file yet, so the first tries fail. The request has to be repeated by itself to
  // find the reply written after 3 s.
  Ask("a");
  time.Pass(3);
  Files::Write(folder / "reply", R"({"gmt":5000,"code":0,"msg":[8]})");
  time.Pass(3);
  EXPECT_EQ(events, "a=8");
}

// A request with a too long address isn't sent.
TEST_F(HttpRequestTest, GiveUpWithoutAnAnswer)
{
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("http://127.0.0.1:1/{0}"));
  std::make_shared<Request>("a", Args{std::string(40000, 'x')})
      ->SetImmediate(true)
      .Do({}, [this](int code, const std::string&) { Note("a!" + std::to_string(code)); });
  // Even a request that never left is reported only when the time limit is over, with the same -2
  // as for a useless reply.
  time.Pass(29);
  EXPECT_EQ(events, "");
  time.Pass(3);
  EXPECT_EQ(events, "a!-2");
}
