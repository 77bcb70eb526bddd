/*
 * Checks how requests are packed into batches, sent, answered, repeated and ended, without a
 * network. Ask puts in a request whose callbacks write to events, the Courier writes the names of
 * the batches it is given to sent, and Answer or a direct call of TimeOutHandler plays the part of
 * the server. The packer, the queue and the service manager are singletons that outlive a test, so
 * the fixture empties the packer and the queue before it starts and disposes of the queue when it
 * ends. The settings and error codes must be loaded before the first request, because they decide
 * about batches, tries and messages.
 */
#include "tests/net/RequestsTest.h"

#include "config/AppSettings.h"
#include "config/data/texts.h"
#include "net/HttpRequestURLCreaterHelper.h"
#include "net/RequestPacker.h"
#include "net/RequestQueueManager.h"
#include "net/Requests.h"
#include "net/ServiceManager.h"
#include "platform/base/Json.h"
#include "tests/config/GameData.h"

// The setting travels as a small table in text form: a header, an empty line and one row. For
// "IsZip" and 0 the text is "TypeName\tValue\n\nIsZip\t0".
void Set(const std::string& name, int value)
{
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString("TypeName\tValue\n\n" + name + "\t" +
                                                                         std::to_string(value));
}

namespace {

// The names are joined without a separator, so a batch of "a", "b" and "c" reads "abc". With names
// of one letter the length is also the number of requests, which the test of the batches relies
// on.
std::string NamesOf(const RequestPackerData& batch)
{
  std::string names;
  for (const auto& request : batch.RequestData()) names += request->APIName;
  return names;
}

// Sends nothing and records the requests.
struct Courier : RequestSender {
  explicit Courier(std::vector<std::string>& sent) : sent(sent) {}
  void Send(std::shared_ptr<RequestPackerData> data) override { sent.push_back(NamesOf(*data)); }
  void ForceSend(std::shared_ptr<RequestPackerData> data) override
  {
    // The prefix tells a repetition from a first sending: "again a" instead of "a".
    sent.push_back("again " + NamesOf(*data));
  }
  void FinishSend() override {}
  std::vector<std::string>& sent;
};

}  // namespace

RequestsTest::RequestsTest()
{
  for (const auto& [name, value] : std::map<std::string, int>{{"IsNetPacketMerged", 1},
                                                              {"Network_maxTryTime", 2},
                                                              {"Network_waitResponseTime", 10},
                                                              {"IsPost", 0},
                                                              {"IsZip", 0}}) {
    Set(name, value);
  }
  constexpr int silent = 1, dialog = 2, login = 3;
  // Error 502 shows its text with the code in place of {0}, so "Sold {0}" becomes "Sold 502".
  // There is no row for 504, which lets a test see what happens to an unknown code.
  GameData()
      .Add<Vd_errorcodeConfig>({{1, 501, silent, "a"}, {2, 502, dialog, "Sold {0}"}, {3, 503, login, "c"}})
      .Use();
  const auto bubble = Object::New("bubble");
  const auto box = Object::New("dialog", bubble);
  // The message lies inside this box, so it isn't active in the scene until the dialog opens.
  // Shown depends on that.
  box->SetActive(false);
  message = Object::New("message", box)->Add<Label>();
  reconnect = Object::New("reconnect", bubble);
  reconnect->SetActive(false);
  bubble->Add<GlobalBubble>();
  GlobalBubble::I->Dialog = box->Add<DialogBox>();
  GlobalBubble::I->Dialog->Message = message;
  GlobalBubble::I->Reconnect = reconnect;
  Messenger::AddListener(DataStatusEvent::ResetNetworkStatus, onLogin);
  // Remove the requests of other tests.
  RequestPacker::Instance()->Clear();
  RequestQueueManager::Instance()->Dispose();
  ServiceManager::Instance()->SetSender(std::make_unique<Courier>(sent));
}

RequestsTest::~RequestsTest()
{
  // The listener holds a pointer to this fixture, so it must be gone before the fixture is.
  Messenger::RemoveListener(DataStatusEvent::ResetNetworkStatus, onLogin);
  RequestQueueManager::Instance()->Dispose();
  // Tests with timeouts run this count up. Without the reset the next test would start with fewer
  // tries.
  RequestQueueManager::Instance()->GetQueue().ResetRepeatCount();
  Scene::Clear();
}

void RequestsTest::Ask(const std::string& name, bool isImmediate)
{
  std::make_shared<Request>(name)
      ->SetImmediate(isImmediate)
      .Do([this, name](const Value& reply) { Note(name + "=" + reply.As<Json>().ToText()); },
          [this, name](int code, const std::string&) { Note(name + "!" + std::to_string(code)); });
}

// The elements are a JSON list with one entry for each request of the running batch, in the order
// of the batch: "[1,2]" answers "ab" with a=1 and b=2. The code belongs to the answer as a whole.
void RequestsTest::Answer(const std::string& elements, int code)
{
  RequestQueueManager::Instance()->Handler({}, code, std::move(Json::Parse(elements)->list()));
}

// A closed dialog may still hold an old text, so the text counts only while the message can be
// seen.
std::string RequestsTest::Shown() const
{
  return message->object()->activeInScene() ? message->text() : "";
}

namespace {

REQUEST(PlainReq, Request, GameNotice)
IMMEDIATE_REQUEST(SellReq, StatusRequest, ItemSell, userId, (std::string, name), reqTime,
                  (std::vector<int>, flowers), (Grid, cell))

TEST_F(RequestsTest, SayInOneLineWhatTheySend)
{
  AppData::USER_ID = 51;
  ServerTime::Instance()->SetServerSecond(1000);
  const auto sale = std::make_shared<SellReq>("Robin", std::vector{3, 4}, Grid(12, 7));
  ServerTime::Instance()->SetServerSecond(2000);  // the time is that of the request's creation
  // Both sides go through the same packer, so this checks the values and their order, not the
  // format of the line. The user's id comes first though the constructor isn't given it, and the
  // cell is sent as the text "12x7".
  EXPECT_EQ(HttpRequestURLCreaterHelper::ParamtersPack(sale->APIName, sale->APIParams),
            HttpRequestURLCreaterHelper::ParamtersPack("item.sell",
                                                       {51, "Robin", 1000, std::vector{3, 4}, "12x7"}));
  // The parameters can also be read as members: 2 flowers and the user id 51 make 53.
  EXPECT_EQ(sale->flowers.size() + static_cast<size_t>(sale->userId), 53u);
  EXPECT_TRUE(sale->bImmediate);
  EXPECT_FALSE(PlainReq().bImmediate);
  EXPECT_TRUE(PlainReq().APIParams.empty());
}

TEST_F(RequestsTest, TellWhetherTheServerHasDoneIt)
{
  // A bare true or 1 means done, and so does a status of true, 1 or "1". The 11 would slip through
  // if just the first digit were compared, and an empty object counts as not done.
  const std::pair<const char*, bool> answers[] = {{"true", true},
                                                  {"1", true},
                                                  {R"({"status":true})", true},
                                                  {R"({"status":1})", true},
                                                  {R"({"status":"1"})", true},
                                                  {"false", false},
                                                  {R"({"status":false})", false},
                                                  {R"({"status":0})", false},
                                                  {R"({"status":11})", false},
                                                  {"{}", false}};
  for (const auto& [answer, isDone] : answers) {
    // An optional keeps a callback that never ran apart from one that was told false: without a
    // call it stays empty and the comparison fails.
    std::optional<bool> told;
    std::make_shared<SellReq>("Robin", std::vector<int>(), Grid())->Do([&](bool isSold) { told = isSold; });
    Answer("[" + std::string(answer) + "]");
    EXPECT_EQ(told, isDone) << answer;
  }
}

// While a request is running, a second tap sends nothing. The callback of the answer may send the next one.
TEST_F(RequestsTest, FreeTheirFlagBeforeTheCallbacks)
{
  bool isAsking = false;
  int pages = 0;
  std::function<void()> ask = [&] {
    // exchange raises the flag and returns its old value, so a call during a running request ends
    // here.
    if (std::exchange(isAsking, true)) return;
    std::make_shared<Request>("page")
        ->SetImmediate(true)
        .Finally([&] { isAsking = false; })
        .Do([&](const Value&) {
          // This call gets through only if Finally has already lowered the flag. If the callbacks
          // ran the other way round, the chain would stop at one page.
          if (++pages < 3) ask();
        });
  };
  ask();
  ask();
  // Three answers would do. The other two find no request, and they would show a request too many
  // as a higher number of pages.
  for (int i = 0; i < 5; i++) Answer("[1]");
  EXPECT_EQ(pages, 3);
  EXPECT_FALSE(isAsking);
}

TEST_F(RequestsTest, LeaveInBatchesOneAfterAnother)
{
  struct Case {
    int grouping, most;
    std::vector<std::string> batches;
  };
  // Grouping 0 sends the requests singly, whatever the limit. Grouping 1 puts them into one batch
  // even beyond the limit of 2. Grouping 2 keeps to the limit, so three requests leave as "ab" and
  // "c", and with a limit of 0 they leave singly.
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
    // The first two requests aren't immediate and wait in the packer. This one is, and takes them
    // along.
    Ask("c");
    for (size_t i = 0; i < batches.size(); i++) {
      ASSERT_EQ(sent.size(), i + 1);  // the next batch waits for this answer
      EXPECT_EQ(sent[i], batches[i]);
      // The answer needs as many elements as the batch has requests. The last one also leaves the
      // queue idle for the next case.
      Answer(batches[i].size() == 3 ? "[1,2,3]" : batches[i].size() == 2 ? "[1,2]" : "[1]");
    }
  }
}

TEST_F(RequestsTest, AreHeldBackWhileATownIsBuilt)
{
  RequestPacker::CanSendPacket = false;
  Ask("a");
  EXPECT_TRUE(sent.empty());
  // The flag is static, so it must be true again at the end, or the requests of later tests would
  // be held back too.
  RequestPacker::CanSendPacket = true;
  RequestQueueManager::Instance()->TrySendManually();
  EXPECT_EQ(sent, std::vector<std::string>{"a"});
}

TEST_F(RequestsTest, GetTheirOwnAnswersWhateverOthersDo)
{
  Ask("a", false);
  // The error in this callback must stay with "b": "c" comes after it in the same batch and still
  // gets its 3.
  std::make_shared<Request>("b")->Do([](const Value&) { throw std::runtime_error("b can't take it"); });
  Ask("c", false);
  std::make_shared<Request>("d")->SetImmediate(true).Do([this](const Value&) { Ask("e"); });
  // The elements are handed out by position. The callback of "d" asks for "e" while this answer is
  // still being handled, and "e" then leaves in a batch of its own.
  Answer("[1,2,3,4]");
  EXPECT_EQ(events, "a=1 c=3");
  EXPECT_EQ(sent, (std::vector<std::string>{"abcd", "e"}));
  Answer("[5]");
  Answer("[6]");  // an answer without a request
  EXPECT_EQ(events, "a=1 c=3 e=5");
}

// A button stays gray until its request has ended, so every request must end in some way.
TEST_F(RequestsTest, AlwaysComeToAnEnd)
{
  // It counts two things: opened grows whenever the request is over, ends only when it is
  // abandoned, that is, over without its answer having been dealt with.
  struct Waiting : Request {
    explicit Waiting(int& ends, int& opened) : Request("w"), ends(ends)
    {
      Finally([&] { opened++; });
    }
    void Abandon() override { ends++; }
    int& ends;
  };
  int ends = 0, opened = 0;
  // It returns the running total, not the change, so the three calls below expect 1, 2 and 3. The
  // callback throws, so even the good answer "[1]" ends in Abandon.
  const auto ask = [&](const std::string& answer, int code) {
    std::make_shared<Waiting>(ends, opened)->SetImmediate(true).Do([](const Value&) {
      throw std::runtime_error("no");
    });
    Answer(answer, code);
    return ends;
  };
  EXPECT_EQ(ask("[1]", 0), 1);
  EXPECT_EQ(ask(R"([{"code":20000}])", 20000), 2);
  EXPECT_EQ(ask(R"([{"code":20005}])", 20005), 3);
  // When the player goes back to the login, one request is running and one is waiting. Each must end exactly
  // once.
  for (int i = 0; i < 2; i++) std::make_shared<Waiting>(ends, opened)->SetImmediate(true).Do();
  // The running request and the waiting one are both abandoned, which takes ends from 3 to 5.
  RequestQueueManager::Instance()->Dispose();
  EXPECT_EQ(ends, 5);
  // The queue is disposed of from within the callback of the request that is being answered. That
  // request has had its answer, so it mustn't be abandoned as well, and ends stays at 5.
  std::make_shared<Waiting>(ends, opened)->SetImmediate(true).Do([](const Value&) {
    RequestQueueManager::Instance()->Dispose();
  });
  Answer("[1]");
  EXPECT_EQ(ends, 5);
  // This one isn't immediate, so it is still in the packer, and it is the packer that has to
  // abandon it.
  std::make_shared<Waiting>(ends, opened)->Do();
  RequestPacker::Instance()->Clear();
  EXPECT_EQ(ends, 6);
  // Three answered with trouble, two dropped by the queue, one answered well and one dropped by
  // the packer make 7. Six of them were abandoned.
  EXPECT_EQ(opened, 7) << "also after the answer that was dealt with";
}

TEST_F(RequestsTest, AreSentAgainUntilTheTriesAreUsedUp)
{
  Ask("a");
  Ask("b");
  // The timeout is reported by hand, so no real time has to pass.
  const auto fail = [] { RequestQueueManager::Instance()->TimeOutHandler(); };
  fail();
  fail();
  EXPECT_EQ(sent, (std::vector<std::string>{"a", "again a", "again a"}));
  EXPECT_EQ(events, "");
  // Two more tries are allowed, so the third timeout gives up. "b" was never sent, but it fails as
  // well, and before "a".
  fail();
  EXPECT_EQ(events, "b!-2 a!-2");
  EXPECT_TRUE(reconnect->activeSelf());
}

TEST_F(RequestsTest, ThatDealWithALostConnectionLeaveOutTheNotice)
{
  // Without further tries the first timeout is already the last.
  Set("Network_maxTryTime", 0);
  const auto askAndDeal = [this](const std::string& name, const std::string& next) {
    std::make_shared<Request>(name)->SetImmediate(true).DoWithFailHandle({},
                                                                         [=, this](FailResponse& response) {
                                                                           response.handle = true;
                                                                           Ask(next);
                                                                         });
  };
  askAndDeal("a", "b");
  RequestQueueManager::Instance()->TimeOutHandler();
  EXPECT_FALSE(reconnect->activeSelf());
  EXPECT_EQ(sent, (std::vector<std::string>{"a", "b"}));

  // Nobody deals with "b". So the player is told, though "c" is dealt with.
  askAndDeal("c", "d");
  // "b" is running and "c" is waiting, and both fail. One failure that nobody deals with is enough
  // for the notice.
  RequestQueueManager::Instance()->TimeOutHandler();
  EXPECT_TRUE(reconnect->activeSelf());
  EXPECT_EQ(sent, (std::vector<std::string>{"a", "b"})) << "before the next login";

  // The notice is still up from the last step and would make the check below pass by itself.
  reconnect->SetActive(false);
  RequestQueueManager::Instance()->Dispose();
  std::make_shared<Request>("e")->SetImmediate(true).DoWithFailHandle(
      {}, [](FailResponse&) { throw std::runtime_error("an error in the feature"); });
  // The handler throws before it can set handle, so the failure counts as not dealt with.
  RequestQueueManager::Instance()->TimeOutHandler();
  EXPECT_TRUE(reconnect->activeSelf());
}

TEST_F(RequestsTest, ReactToTheirCodes)
{
  struct Case {
    const char* elements;
    int code;
    const char *events, *shown;
    int logins;
  };
  // An element's own code goes before that of the whole answer: under 9, {"code":502} fails with
  // 502 and {"code":0} even succeeds. An element without a code, such as "text", takes the code of
  // the answer. A missing element gives -3. The codes from 20000 on call neither callback, so
  // events stays empty.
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
    // The dialog of one case would otherwise still be open, and Shown would report its text in the
    // next.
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
  // Either code alone leads to the login. Together in one answer they must do so once.
  Answer(R"([{"code":503},{"code":20010}])", 9);
  EXPECT_EQ(logins, 1);
  std::make_shared<Request>("a")->SetImmediate(true).DoWithFailHandle(
      {}, [](FailResponse& response) { response.handle = response.code == 503; });
  // The handler claims 503 for itself, so the count stays at the 1 from before.
  Answer(R"([{"code":503}])", 9);
  EXPECT_EQ(logins, 1);
}

}  // namespace
