#include "server/net/Exchange.h"

#include <algorithm>

#include "config/data/texts.h"
#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Log.h"
#include "platform/base/Secret.h"
#include "server/accounts/PlayerNames.h"
#include "server/accounts/ServiceAccounts.h"
#include "server/net/Answers.h"
#include "server/net/Contact.h"
#include "server/social/Neighbours.h"

namespace {

// A game sends the calls of one second together. Even a swipe over the whole town makes far fewer than this.
constexpr size_t mostCalls = 1000;
constexpr size_t largestCall = 1 << 20, largestBatch = 8 << 20, largestAnswer = 64 << 20;
constexpr size_t longestName = 100;

bool IsZipped(const std::string& call)
{
  return !call.starts_with('[');
}

// Separates the texts into single calls. An unreadable one becomes null and is refused later.
std::vector<Json> Unpack(const std::vector<std::string>& texts)
{
  std::vector<Json> calls;
  size_t room = largestBatch;
  for (const std::string& text : texts) {
    std::optional<std::string> plain = text;
    if (IsZipped(text)) plain = FromBase64(text);
    if (IsZipped(text) && plain) plain = Decompress(*plain, std::min(largestCall, room));
    const auto list = plain && plain->size() <= room ? Json::Parse(*plain) : std::nullopt;
    if (list && list->isList() && list->size() > 0) {
      calls.insert(calls.end(), list->list().begin(), list->list().end());
      room -= plain->size();
    } else {
      calls.emplace_back();
    }
  }
  return calls;
}

bool IsLogin(const Json& call)
{
  return call[0] == "game.login";
}

}  // namespace

std::string Exchange::Answer(const Batch& batch)
{
  std::string answer;
  const std::vector<Json> calls = Unpack(batch.calls);
  world_.store.Begin();
  try {
    const Session session = world_.store.FindSession(batch.token);
    // The answer to a login contains a new token, which must never be saved.
    const bool isLogin = std::any_of(calls.begin(), calls.end(), &IsLogin);
    const bool isNumbered = session && !session->isOver && batch.number > 0 && !isLogin;
    if (isNumbered && batch.number == session->batch) {
      answer = session->answer;
    } else {
      NeighbourLife::CatchUp(world_);
      answer = Run(calls, session, batch.number);
      // A delayed older batch must not replace the answer to the newest one.
      if (isNumbered && batch.number > session->batch) {
        world_.store.KeepAnswer(batch.token, batch.number, answer);
      }
    }
    world_.Forget();
    world_.store.Commit();
  } catch (...) {
    world_.Forget();
    world_.store.Rollback();
    throw;
  }
  answer = "{\"gmt\":" + std::to_string(world_.now()) + "," + answer;
  const bool isZipped =
      world_.data.Setting("IsZip") == "1" || (!batch.calls.empty() && IsZipped(batch.calls[0]));
  return isZipped ? ToBase64(Compress(answer)) : answer;
}

// Returns the answer's JSON text except for its first member, the time.
std::string Exchange::Run(const std::vector<Json>& calls, const Session& session, int number)
{
  int code = 0;
  std::string elements;  // kept as texts, as whole towns may be among them
  for (size_t i = 0; i < calls.size(); i++) {
    if (i > 0) elements += ",";
    const bool isTooMuch = i >= mostCalls || elements.size() > largestAnswer;
    if (const int failure = isTooMuch ? NotPossible : Try(calls[i], session, number, elements)) {
      elements += Json::Object({{"code", failure}}).ToText();
      code = failure;
    }
  }
  return "\"code\":" + std::to_string(code) + ",\"msg\":[" + elements + "]}";
}

// Runs one call. It adds its answer to `elements` and returns the code. The changes of a failed call are
// undone, those of the others in the batch stay.
int Exchange::Try(const Json& call, const Session& session, int number, std::string& elements)
{
  int code = NotPossible;
  try {
    std::string element;
    world_.KeepWhole([&] { element = Run(call, session, number).ToText(); });
    elements += element;
    return 0;
  } catch (const Store::Failure&) {
    throw;  // nothing can be saved now; the game will send the whole batch again
  } catch (const Refused& refused) {
    code = refused.code;
    // Log refused calls, which helps developers. Logins aren't logged, as they contain names.
    if (!IsLogin(call))
      Log::Write(Log::Level::Warning, "refused with " + std::to_string(code) + ": " + call.ToText());
    WarnOfUnknown(code);
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, call[0].ToText() + " fails: " + error.what());
  }
  return code;
}

void Exchange::WarnOfUnknown(int code) const
{
  constexpr int firstOfFeatures = 20100;  // the game handles lower codes by itself
  if (code < firstOfFeatures || world_.data.Find(&Vd_errorcodeConfig::errorcodeId, code)) return;
  Log::Write(Log::Level::Warning, "the game goes back to its login for the code " + std::to_string(code));
}

Json Exchange::Run(const Json& call, const Session& session, int number)
{
  const bool isCall = call.isList() && call.size() == 2 && call[0].isText() && call[1].isList();
  if (!isCall) throw Refused{};
  const auto& name = call[0].text();
  const Json& parameters = call[1];
  if (IsLogin(call)) return LogIn(parameters);
  if (!session) throw Refused{LoginExpired};
  if (session->isOver) throw Refused{OtherDevice};
  if (number > 0 && number < session->batch) throw Refused{OldBatch};
  Town* town = world_.Change(session->userId);
  if (!town) throw Refused{LoginExpired};
  town->Private<Contact>().NoteCall(world_.now());
  const Call known{world_, *town, parameters};
  // The first parameter of every call is the player who makes it.
  if (known.Number(0) != session->userId) throw Refused{};
  const bool isOpen = world_.isTested() || !name.starts_with("test.");
  auto answer = isOpen ? Answers::Ask(name, known) : std::nullopt;
  if (!answer) {
    Log::Write(Log::Level::Warning, "nobody answers " + call[0].ToText());
    throw Refused{};
  }
  return std::move(*answer);
}

// The player logs in by a name, or by an account of the account service. Names have no passwords, because the
// server listens only on this machine.
Json Exchange::LogIn(const Json& parameters)
{
  const auto text = [&](size_t place) { return parameters[place].isText() ? parameters[place].text() : ""; };
  const bool isByService = text(1) == "QbSdk";
  const std::string name = isByService ? ServiceAccounts::PlayerOf(world_, text(0), text(6)) : text(0);
  if (name.empty() || name.size() > longestName) throw Refused{};
  if (!isByService && ServiceAccounts::IsReserved(name)) throw Refused{};
  const auto player = isByService ? std::nullopt : PlayerNames::Find(world_, name);
  const auto account = player ? Store::Account{*player} : world_.store.FindOrAddAccount(name);
  if (account.isNew || !world_.Look(account.userId)) world_.Create(account.userId, isByService ? "" : name);
  Town& town = *world_.Change(account.userId);
  town.state.profile->lastLoginTime = world_.now();
  town.Private<Contact>().NoteLogin(world_.now());
  const std::string token = Secret::New();
  world_.store.AddSession(token, account.userId);
  return Json::Object({{"WEB_HOST", address_ + "/api?{0}"},
                       {"CDN_HOST", address_ + "/cdn"},
                       {"USER_ID", account.userId},
                       {"TOKEN", token},
                       {"LANG", world_.LanguageOf(account.userId)},
                       {"TIME_OFFSET", 0},
                       {"IS_COMPRESS", false},
                       {"IS_INSTALL", account.isNew}});
}
