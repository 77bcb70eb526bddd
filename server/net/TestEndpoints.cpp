/*
 * Registers HTTP endpoints with which tests build towns, change records, order faults and ask for
 * delayed answers, and passes batches through the ordered faults. A fault waits in a list until
 * Pass finds it for a batch; it then acts on the batch before it is answered, on the text of the
 * answer, or on the time of sending. One lock guards the faults, the delayed answers and the
 * generator that decides by chance; the other comes from the owner and is held while an endpoint
 * changes the world. Pass holds neither while it answers or sleeps, so tests can order, count and
 * end faults meanwhile.
 */
#include "server/net/TestEndpoints.h"

#include <httplib.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "config/data/player.h"
#include "platform/base/Random.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "server/net/Answers.h"
#include "server/net/HttpServer.h"

namespace {

constexpr const char* refusedCall = "test.refuse";

std::string Quoted(const std::string& name)
{
  return '"' + name + '"';
}

double NumberIn(const httplib::Request& request, const char* name)
{
  // A parameter that is missing or isn't a number counts as 0. For a fault this takes the place of
  // the defaults in Fault, so one without "share" never happens.
  return Text::ToNumber<double>(request.get_param_value(name)).value_or(0);
}

Json Merge(Json into, const Json& part)
{
  // An object is merged only into another object or into a member that doesn't exist yet. Over
  // {"a":1,"b":1} the part {"b":2} gives {"a":1,"b":2}, but over the list [1] it gives just
  // {"b":2}.
  if (!part.isObject() || !(into.isObject() || into.isNone())) return part;
  for (const auto& [name, member] : part.members()) into[name] = Merge(std::move(into[name]), member);
  return into;
}

// Changes an answer so that the game can't read its records.
std::string Garbled(const std::string& answer)
{
  Json envelope = Json::Parse(answer).value();
  for (Json& element : envelope["msg"].list()) {
    if (!element.isObject()) continue;
    for (auto& [name, member] : element.members()) {
      if (!member.isText()) member = "?";
    }
  }
  return envelope.ToText();
}

// Runs instead of a call that a test wants to fail.
[[noreturn]] Reply Refuse(const Call& call)
{
  throw Refused{call.Number(1)};
}

REGISTER Answers{{refusedCall, Refuse}};

}  // namespace

void TestEndpoints::Open(httplib::Server& server)
{
  // Makes a new town with additional rows for its sheet. If "almostLevel" is given, its experience is
  // "missing" less than this level needs.
  server.Post("/town", [this](const auto& request, auto&) {
    const std::string name = request.get_param_value("name");
    const int almostLevel = static_cast<int>(NumberIn(request, "almostLevel"));
    const int missing = static_cast<int>(NumberIn(request, "missing"));
    ChangeTown(name, [&](int userId) {
      Town& town = world_.Create(userId, name, request.body);
      // If no row has this level, the town keeps the experience that it was created with. For a
      // row with 500, "missing" 20 gives 480.
      const auto* next = world_.data.Find(&Module_profile_levelConfig::level, almostLevel);
      if (next) town.state.profile->exp = next->exp - missing;
    });
  });
  // Changes parts of the records that "game.init" returns.
  server.Post("/records", [this](const auto& request, auto&) {
    ChangeTown(request.get_param_value("name"), [&](int userId) {
      GameInitData& town = world_.Change(userId)->state;
      const Type& type = TypeOf<GameInitData>();
      // The whole record makes the round trip through JSON, so members that the request doesn't
      // name are read back with their old values.
      RecordJson::Read(Merge(RecordJson::Write(type, &town), Json::Parse(request.body).value()), type, &town);
    });
  });
  server.Post("/chance", [this](const auto& request, auto&) {
    const std::lock_guard lock(oneByOne_);
    Random::Seed(Text::ToNumber<unsigned>(request.get_param_value("seed")).value_or(1));
  });
  // Deletes all towns and accounts. From then on it does the same as a new server.
  server.Post("/forget", [this](const auto&, auto&) {
    // The store and Random need the first lock, and chance_ needs the second, because Find draws
    // from it. Ordered faults aren't removed here.
    const std::scoped_lock lock(oneByOne_, ordering_);
    world_.store.Clear();
    Random::Seed(1);
    chance_.seed(static_cast<unsigned>(world_.now()));
  });
  server.Post("/fault", [this](const auto& request, auto&) { Order(request); });
  server.Post("/end-faults",
              [this](const auto&, auto& response) { response.set_content(End(), "text/plain"); });
  server.Post("/held", [this](const auto&, auto& response) {
    response.set_content(std::to_string(CountHeld()), "text/plain");
  });
}

void TestEndpoints::ChangeTown(const std::string& player, const std::function<void(int userId)>& change)
{
  const std::lock_guard lock(oneByOne_);
  world_.Alone([&] { change(world_.store.FindOrAddAccount(player).userId); });
}

void TestEndpoints::Order(const httplib::Request& request)
{
  const std::lock_guard lock(ordering_);
  const std::string call = request.get_param_value("call");
  // A misspelt name would give a fault that silently never happens, so it fails here, before
  // anything is added. The login is exempt from the lookup.
  if (!call.empty() && call != "game.login" && !Answers::Has(call))
    throw std::runtime_error("there is no call " + call);
  faults_.push_back({request.get_param_value("kind"), call, NumberIn(request, "share"),
                     static_cast<int>(NumberIn(request, "times")),
                     static_cast<int>(NumberIn(request, "value")), request.get_param_value("text")});
}

// Only a part of the calls may be disturbed by chance, so maybe none.
std::string TestEndpoints::End()
{
  const std::lock_guard lock(ordering_);
  // HoldUntil notices that its entry is gone and lets the answer go.
  held_.clear();
  std::string missing;
  for (const Fault& fault : std::exchange(faults_, {})) {
    // Only a fault with a share of 1 is certain to strike a matching call. Those that were used up
    // have already left the list. An unused "lost" for "order.flush" is reported as "order.flush
    // was never lost".
    if (fault.share == 1 && !fault.hasHappened) missing += fault.call + " was never " + fault.kind + "\n";
  }
  return missing;
}

std::optional<TestEndpoints::Fault> TestEndpoints::Find(const Batch& batch)
{
  const std::lock_guard lock(ordering_);
  for (auto fault = faults_.begin(); fault != faults_.end(); ++fault) {
    const bool isMeant = fault->call.empty() ||
                         std::any_of(batch.calls.begin(), batch.calls.end(), [&](const std::string& call) {
                           return call.find(Quoted(fault->call)) != std::string::npos;
                         });
    // The numbers are below 1, so a share of 1 always passes. One is drawn only for a fault that
    // matches, and the first fault that passes is the only one for this batch.
    if (!isMeant || std::uniform_real_distribution()(chance_) >= fault->share) continue;
    // Set in the list and not in the copy, because End looks there.
    fault->hasHappened = true;
    const Fault found = *fault;
    // With times 1 the fault is removed after its first strike. With 0 there is no countdown, and
    // it stays until End.
    if (fault->times > 0 && --fault->times == 0) faults_.erase(fault);
    return found;
  }
  return {};
}

void TestEndpoints::Refuse(Batch& batch, const Fault& fault)
{
  for (std::string& text : batch.calls) {
    auto calls = Json::Parse(text);
    if (!calls || !calls->isList()) continue;
    for (Json& call : calls->list()) {
      if (!fault.call.empty() && call[0] != fault.call) continue;
      // The first parameter is kept, and the code follows as the second, where the function for
      // this call expects it.
      call = Json::List({refusedCall, Json::List({call[1][0], fault.value})});
    }
    text = calls->ToText();
  }
}

// Changes parts of the answers, like a server that writes them in another form.
std::string TestEndpoints::Reword(const std::string& answer, const Batch& batch, const Fault& fault)
{
  const Json parts = Json::Parse(fault.text).value();
  Json envelope = Json::Parse(answer).value();
  if (!envelope["msg"].isList()) return answer;
  // This relies on one element for each call, in the order of the calls through all texts. So the
  // element moves on for calls that aren't meant, too: after a text with two calls, the first call
  // of the next text belongs to the third element.
  auto element = envelope["msg"].list().begin();
  for (const std::string& text : batch.calls) {
    const Json calls = Json::Parse(text).value();
    for (const Json& call : calls.list()) {
      if (call[0] == fault.call) *element = Merge(std::move(*element), parts);
      ++element;
    }
  }
  return envelope.ToText();
}

// Returns earlier when all faults are ended.
void TestEndpoints::HoldUntil(int moment)
{
  // The connection is stored per thread, so this must run on the thread that answers the request.
  const int connection = HttpServer::Connection();
  std::unique_lock lock(ordering_);
  held_[connection] = moment;
  while (held_.contains(connection) && world_.now() < moment) {
    // Without the lock during the sleep, End can remove the entry and CountHeld can read it. Both
    // would otherwise wait until the answer is sent.
    lock.unlock();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    lock.lock();
  }
  held_.erase(connection);
}

// Counts the answers for which the game has to wait longer than until now.
int TestEndpoints::CountHeld()
{
  const std::lock_guard lock(ordering_);
  const int now = world_.now();
  return static_cast<int>(std::count_if(held_.begin(), held_.end(), [now](const auto& held) {
    // If the game has given up and closed its connection, the entry is still there, but nobody
    // waits for it.
    return held.second > now && HttpServer::IsOpen(held.first);
  }));
}

void TestEndpoints::Pass(Batch batch, const Answer& answer, httplib::Response& response)
{
  const auto fault = Find(batch);
  const std::string kind = fault ? fault->kind : "";
  if (kind == "refused") Refuse(batch, *fault);
  // Taken before answering, so a delay of 5 seconds includes the time for the answer: if that
  // takes 2, it is held for 3 more.
  const int begin = world_.now();
  std::string text = answer(batch);
  // The same batch runs again, and the game gets only the second answer.
  if (kind == "doubled") text = answer(batch);
  // Ends the process after the batch was answered and before anything is sent, without running
  // destructors.
  if (kind == "killed") std::quick_exit(1);
  if (kind == "late") HoldUntil(begin + fault->value);
  if (kind == "garbled") text = Garbled(text);
  if (kind == "reworded") text = Reword(text, batch, *fault);
  if (kind != "lost") return response.set_content(text, "application/json");
  // Promises an answer and then closes the connection. A response that has a content would still be sent.
  response.set_content_provider(text.size(), "application/json", [](size_t, size_t, auto&) { return false; });
}
