/*
 * Registers HTTP endpoints with which a test prepares towns and orders troubles, and passes
 * batches through these troubles. A trouble waits in a list until a batch comes that it strikes;
 * Pass then changes the batch before it is answered, the moment of the answer, or its text. What
 * the endpoints do to the world happens under the lock that the owner hands in, while the list has
 * a lock of its own. That one isn't held while a batch is answered or held back, so a test can
 * order or end troubles meanwhile.
 */
#include "server/net/TestDoors.h"

#include <httplib.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "platform/base/Random.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "server/net/Answers.h"

namespace {

constexpr const char* refusedCall = "test.refuse";

std::string Quoted(const std::string& name)
{
  return '"' + name + '"';
}

Json Merge(Json into, const Json& part)
{
  // Lists, texts and numbers replace the old value whole; only objects are merged member by
  // member. So {"a":{"b":2}} merged into {"a":{"b":1,"c":3}} gives {"a":{"b":2,"c":3}}.
  if (!part.isObject()) return part;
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
      // Numbers, lists and nested objects become a text. The answer is still valid JSON, but its
      // members have the wrong types.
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

const Answers answers{{refusedCall, Refuse}};

}  // namespace

void TestDoors::Open(httplib::Server& server)
{
  // Makes a new town with additional rows for its sheet.
  server.Post("/town", [this](const auto& request, auto&) {
    ChangeTown(request.get_param_value("name"), [&](int userId) { world_.Found(userId, request.body); });
  });
  // Changes parts of the records that "game.init" returns.
  server.Post("/records", [this](const auto& request, auto&) {
    ChangeTown(request.get_param_value("name"), [&](int userId) {
      GameInitData& town = world_.Change(userId)->state;
      const Type& type = TypeOf<GameInitData>();
      RecordJson::Read(Merge(RecordJson::Write(type, &town), Json::Parse(request.body).value()), type, &town);
    });
  });
  server.Post("/chance", [this](const auto& request, auto&) {
    const std::lock_guard lock(oneByOne_);
    Random::Seed(Text::ToNumber<unsigned>(request.get_param_value("seed")).value_or(1));
  });
  // Deletes all towns and accounts.
  server.Post("/forget", [this](const auto&, auto&) {
    const std::lock_guard lock(oneByOne_);
    world_.store.Clear();
  });
  server.Post("/trouble", [this](const auto& request, auto&) { Order(request); });
}

void TestDoors::ChangeTown(const std::string& player, const std::function<void(int userId)>& change)
{
  const std::lock_guard lock(oneByOne_);
  world_.Alone([&] { change(world_.store.FindOrAddAccount(player).userId); });
}

void TestDoors::Order(const httplib::Request& request)
{
  // A number that is missing counts as 0, and the defaults in Trouble don't apply. So a trouble
  // ordered without "share" never strikes.
  const auto number = [&](const char* name) {
    return Text::ToNumber<double>(request.get_param_value(name)).value_or(0);
  };
  const std::lock_guard lock(ordering_);
  const std::string kind = request.get_param_value("kind");
  // An order without a kind ends everything. The higher count wakes the answers that Pass is
  // holding back.
  if (kind.empty()) {
    ends_++;
    return troubles_.clear();
  }
  troubles_.push_back({kind, request.get_param_value("call"), number("share"),
                       static_cast<int>(number("times")), static_cast<int>(number("value"))});
}

std::optional<TestDoors::Trouble> TestDoors::Find(const Batch& batch)
{
  const std::lock_guard lock(ordering_);
  for (auto trouble = troubles_.begin(); trouble != troubles_.end(); ++trouble) {
    const bool isMeant = trouble->call.empty() ||
                         std::any_of(batch.calls.begin(), batch.calls.end(), [&](const std::string& call) {
                           return call.find(Quoted(trouble->call)) != std::string::npos;
                         });
    // The distribution gives numbers from 0 up to, but not including, 1. So a share of 1 always
    // strikes and a share of 0 never does.
    if (!isMeant || std::uniform_real_distribution()(chance_) >= trouble->share) continue;
    // Copied first, because the trouble may be erased. With times 2, the first strike leaves 1 and
    // the second removes it; with times 0 it stays.
    const Trouble found = *trouble;
    if (trouble->times > 0 && --trouble->times == 0) troubles_.erase(trouble);
    return found;
  }
  return {};
}

void TestDoors::Refuse(Batch& batch, const Trouble& trouble)
{
  for (std::string& text : batch.calls) {
    auto calls = Json::Parse(text);
    if (!calls || !calls->isList()) continue;
    for (Json& call : calls->list()) {
      if (!trouble.call.empty() && call[0] != trouble.call) continue;
      // The first parameter is kept and the code becomes the second, which is where the function
      // for this call reads it.
      call = Json::List({refusedCall, Json::List({call[1][0], trouble.value})});
    }
    text = calls->ToText();
  }
}

void TestDoors::Pass(Batch batch, const Answer& answer, httplib::Response& response)
{
  const auto trouble = Find(batch);
  const std::string kind = trouble ? trouble->kind : "";
  if (kind == "refused") Refuse(batch, *trouble);
  // Both are noted before the batch is answered, so the time for answering is part of the delay,
  // and troubles that end meanwhile also end the wait.
  const int end = world_.now() + (kind == "late" ? trouble->value : 0), ends = ends_;
  std::string text = answer(batch);
  if (kind == "doubled") text = answer(batch);
  // The batch has been answered, but the game never hears of it. No destructors run, much as if
  // the process were killed.
  if (kind == "killed") std::quick_exit(1);
  while (world_.now() < end && ends_ == ends) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  if (kind == "garbled") text = Garbled(text);
  if (kind != "lost") return response.set_content(text, "application/json");
  // Promises an answer and then closes the connection. A response that has a content would still be sent.
  response.set_content_provider(text.size(), "application/json", [](size_t, size_t, auto&) { return false; });
}
