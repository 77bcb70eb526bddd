#include "tests/net/RequestsTest.h"

#include "net/AppData.h"
#include "net/HttpRequest.h"
#include "net/NetworkConst.h"
#include "net/ServerTime.h"
#include "net/ServiceManager.h"
#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"

namespace {

TEST_F(RequestsTest, LeaveInBatchesOneAfterAnother)
{
  struct Case {
    int grouping, most;
    std::vector<std::string> batches;
  };
  const Case cases[] = {
      {0, 5, {"a", "b", "c"}}, {1, 2, {"abc"}}, {2, 2, {"ab", "c"}}, {2, 0, {"a", "b", "c"}}};
  for (const auto& [grouping, most, batches] : cases) {
    SCOPED_TRACE(std::to_string(grouping) + " " + std::to_string(most));
    Set("IsNetPacketMerged", grouping);
    Set("Network_maxHttpRequestCount", most);
    sent.clear();
    Ask("a", false);
    Ask("b", false);
    EXPECT_TRUE(sent.empty());
    Ask("c");
    for (size_t i = 0; i < batches.size(); i++) {
      ASSERT_EQ(sent.size(), i + 1);  // the next one waits for this answer
      EXPECT_EQ(sent[i], batches[i]);
      Answer(batches[i].size() == 3 ? "[1,2,3]" : batches[i].size() == 2 ? "[1,2]" : "[1]");
    }
  }
}

TEST_F(RequestsTest, AreHeldBackWhileATownIsBuilt)
{
  RequestPacker::CanSendPacket = false;
  Ask("a");
  EXPECT_TRUE(sent.empty());
  RequestPacker::CanSendPacket = true;
  RequestQueueManager::Instance()->TrySendManually();
  EXPECT_EQ(sent, std::vector<std::string>{"a"});
}

TEST_F(RequestsTest, GetTheirOwnAnswersWhateverOthersDo)
{
  Ask("a", false);
  std::make_shared<Request>("b")->Do([](const Value&) { throw std::runtime_error("b can't take it"); });
  Ask("c", false);
  std::make_shared<Request>("d")->SetImmediate(true).Do([this](const Value&) { Ask("e"); });
  Answer("[1,2,3,4]");
  EXPECT_EQ(events, "a=1 c=3");
  EXPECT_EQ(sent, (std::vector<std::string>{"abcd", "e"}));
  Answer("[5]");
  Answer("[6]");  // nobody asked
  EXPECT_EQ(events, "a=1 c=3 e=5");
}

// A button stays gray until its request has an end, whatever kind of end that is.
TEST_F(RequestsTest, AlwaysComeToAnEnd)
{
  struct Waiting : Request {
    explicit Waiting(int& ends) : Request("w"), ends(ends) {}
    void Abandon() override { ends++; }
    int& ends;
  };
  int ends = 0;
  const auto ask = [&](const std::string& answer, int code) {
    std::make_shared<Waiting>(ends)->SetImmediate(true).Do(
        [](const Value&) { throw std::runtime_error("no"); });
    Answer(answer, code);
    return ends;
  };
  EXPECT_EQ(ask("[1]", 0), 1);
  EXPECT_EQ(ask(R"([{"code":20000}])", 20000), 2);
  EXPECT_EQ(ask(R"([{"code":20005}])", 20005), 3);
}

TEST_F(RequestsTest, AreSentAgainUntilTheTriesAreUsedUp)
{
  Ask("a");
  Ask("b");
  const auto fail = [] { RequestQueueManager::Instance()->TimeOutHandler(); };
  fail();
  fail();
  EXPECT_EQ(sent, (std::vector<std::string>{"a", "again a", "again a"}));
  EXPECT_EQ(events, "");
  fail();
  EXPECT_EQ(events, "b!-2 a!-2");
  EXPECT_TRUE(reconnect->activeSelf());
}

TEST_F(RequestsTest, ThatDealWithALostConnectionLeaveOutTheNotice)
{
  Set("Network_maxTryTime", 0);
  std::make_shared<Request>("a")->SetImmediate(true).DoWithFailHandle(
      {}, [](FailResponse& response) { response.handle = true; });
  RequestQueueManager::Instance()->TimeOutHandler();
  EXPECT_FALSE(reconnect->activeSelf());
  Ask("b");  // the way is free again
  EXPECT_EQ(sent, (std::vector<std::string>{"a", "b"}));
}

TEST_F(RequestsTest, ReactToTheirCodes)
{
  struct Case {
    const char* elements;
    int code;
    const char *events, *shown;
    int logins;
  };
  const Case cases[] = {
      {"[7]", 0, "a=7", "", 0},
      {"[]", 0, "a!-3", "", 1},
      {R"([{"code":0}])", 9, R"(a={"code":0})", "", 0},
      {R"(["text"])", 501, "a!501", "", 0},
      {R"([{"code":502}])", 9, "a!502", "[ffffffff]Sold 502[-]", 0},
      {R"([{"code":503}])", 9, "a!503", "", 1},
      {R"([{"code":504}])", 9, "a!504", "", 1},
      {R"([{"code":20000}])", 9, "", "[ffffffff]Feature Locked![-]", 0},
      {R"([{"code":20005}])", 9, "", "", 0},
      {R"([{"code":20010}])", 9, "", "", 1},
      {R"(["Back at noon"])", 20046, "", "", 1},
      {R"([{"code":20050}])", 9, "", "", 1},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(std::string(each.elements) + " " + std::to_string(each.code));
    events.clear();
    logins = 0;
    GlobalBubble::I->CloseDialog();
    Ask("a");
    Answer(each.elements, each.code);
    EXPECT_EQ(events, each.events);
    EXPECT_EQ(Shown(), each.shown);
    EXPECT_EQ(logins, each.logins);
  }
}

TEST_F(RequestsTest, LeadToTheLoginOnceAndNotWhenDealtWith)
{
  Ask("a", false);
  Ask("b");
  Answer(R"([{"code":503},{"code":20010}])", 9);
  EXPECT_EQ(logins, 1);
  std::make_shared<Request>("a")->SetImmediate(true).DoWithFailHandle(
      {}, [](FailResponse& response) { response.handle = response.code == 503; });
  Answer(R"([{"code":503}])", 9);
  EXPECT_EQ(logins, 1);
}

TEST_F(RequestsTest, CarryPlayersTextsWhole)
{
  const std::string text = "50% & \"more\"=\xC3\xBC{0}";
  const RequestPackerData batch({std::make_shared<Request>("mail.send", Args{7, text})});
  const std::string written = R"(["mail.send",[7,"50% & \"more\"=)"
                              "\xC3\xBC"
                              R"({0}"]])";
  std::vector<std::string> names;
  for (const auto& field : Text::Split(batch.GetUrlParam(), "&")) {
    names.push_back(field.substr(0, field.find('=')));
  }
  EXPECT_EQ(names, (std::vector<std::string>{"*", "halt", "sign", "qbId"}));
  EXPECT_EQ(batch.GetWWWFrom("http://host/?dev=1").back().second, "[" + written + "]");
  Set("IsZip", 1);
  const auto zipped = FromBase64(batch.GetWWWFrom("http://host/").back().second);
  ASSERT_TRUE(zipped);
  EXPECT_EQ(Decompress(*zipped, 1000), "[" + written + "]");
}

TEST_F(RequestsTest, TakeOnlyAnswersOfTheGameServer)
{
  const TestFolder folder;
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("file://" + (folder / "reply")));
  for (const char* reply : {"", "<html>", "[]", "{}", R"({"gmt":1,"code":"0","msg":[1]})",
                            R"({"gmt":1,"code":0,"msg":{}})", R"({"gmt":1,"msg":[1]})"}) {
    SCOPED_TRACE(reply);
    Files::Write(folder / "reply", reply);
    events.clear();
    Ask("a");
    time.Pass(1);
    EXPECT_EQ(events, "a!-2");
    EXPECT_TRUE(reconnect->activeSelf());
    reconnect->SetActive(false);
    RequestQueueManager::Instance()->Dispose();
  }
  Files::Write(folder / "reply", R"({"gmt":5000,"code":0,"msg":[8]})");
  events.clear();
  Ask("a");
  time.Pass(0.1);
  EXPECT_EQ(events, "a=8");
  EXPECT_NEAR(ServerTime::Instance()->ServerSecond(), 5000, 1);
}

TEST_F(RequestsTest, TakeAnAnswerThatCameDuringALongFrame)
{
  const TestFolder folder;
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("file://" + (folder / "reply")));
  Files::Write(folder / "reply", R"({"gmt":5000,"code":0,"msg":[8]})");
  Ask("a");
  time.Pass(60, 60);
  EXPECT_EQ(events, "a=8");
  EXPECT_FALSE(reconnect->activeSelf());
}

// An address that is too long isn't asked at all.
TEST_F(RequestsTest, GiveUpWithoutAnAnswer)
{
  ServiceManager::Instance()->SetSender(std::make_unique<Http::HttpRequest>("http://127.0.0.1:1/{0}"));
  std::make_shared<Request>("a", Args{std::string(40000, 'x')})
      ->SetImmediate(true)
      .Do({}, [this](int code, const std::string&) { Note("a!" + std::to_string(code)); });
  time.Pass(29);
  EXPECT_EQ(events, "");
  time.Pass(3);
  EXPECT_EQ(events, "a!-2");
}

}  // namespace
