/*
 * Test calls become form posts to the practice server, and its JSON answers become codes, numbers
 * or objects for the tests. `Do`, `Refusal` and `Status` go through `Ask`, which counts the call
 * up; `Repeat` then adds the user's id, and `Send` posts it. The constructor must log in first,
 * because the id and the token of all later calls come from that answer. The helpers of
 * `AnswersTest` at the end move the server's clock or change its database directly.
 */
#include "tests/server/Caller.h"

#include <sqlite3.h>

#include "platform/base/Text.h"
#include "server/guild/GuildStatus.h"
#include "tests/play/game/Connect.h"

Caller::Caller(const Server& server, const std::string& name) : server_(server)
{
  const Json login = Send({Call("game.login", {name, "dev", "1", 1})});
  userId = static_cast<int>(login["msg"][0]["USER_ID"].whole());
  token = login["msg"][0]["TOKEN"].text();
}

// The comma makes `Begin` run before the other constructor logs in, so the login already meets the
// new town.
Caller::Caller(const Server& server, const std::string& name, const Start& start)
    : Caller((server.Begin(name, start), server), name)
{
}

Json Caller::Do(const std::string& name, Parameters parameters)
{
  const Json reply = Ask(name, std::move(parameters));
  // The check doesn't stop the test, so after a refusal it goes on with whatever the reply holds.
  EXPECT_EQ(reply["code"], 0) << name << " is refused";
  return reply["msg"][0];
}

int Caller::Refusal(const std::string& name, Parameters parameters)
{
  return static_cast<int>(Ask(name, std::move(parameters))["code"].whole());
}

int Caller::Status(const std::string& name, Parameters parameters)
{
  return static_cast<int>(Do(name, std::move(parameters))["status"].whole());
}

int Caller::CreateGuild(const std::string& name)
{
  const Json guild = Do("coc.create", {name});
  EXPECT_EQ(guild["status"], GuildStatus::Done);
  return static_cast<int>(guild["cocId"].whole());
}

int Caller::FindGuild(const std::string& name)
{
  const Json guilds = Do("coc.recommendedList", {0, 50})["recommendedList"];
  for (const auto& [key, guild] : guilds.members()) {
    if (guild["name"] == name) return static_cast<int>(guild["cocId"].whole());
  }
  return -1;
}

void Caller::EnlargeCellar(const Server& server, const std::string& name)
{
  constexpr int cellar = 24020001, largestCellar = 24020006;
  Json depots;
  const Json town = Caller(server, name).Town();
  for (const auto& [cell, building] : town["buildingList"].members()) {
    // Just the smallest cellar matches; one that was enlarged before is left as it is. `depots`
    // holds the changed fields and nothing else.
    if (building["buildingDefId"] == cellar) depots["buildingList"][cell]["buildingDefId"] = largestCellar;
  }
  server.Change(name, depots);
}

int Caller::Owned(int thing)
{
  const Json town = Town();
  const std::string id = std::to_string(thing);
  // Medals are kept as text, and text that is no number counts as 0.
  if (thing == medals) return Text::ToNumber<int>(town["profileInfoList"]["207"]["info"].text()).value_or(0);
  // For example, 12000001 / 1000000 is 12, so it is looked up among the pieces, but 22030003 gives
  // 22 and is looked up among the items.
  const bool isPiece = thing / 1000000 == 12;  // of something in the collection
  const Json& count = thing == gems    ? town["profilePayment"]["money"]
                      : thing == coins ? town["profile"]["token"]
                      : isPiece        ? town["debrisList"][id]["count"]
                                       : town["itemList"][id][id]["count"];
  // A thing that the player never had has no entry, which means 0.
  return count.isNone() ? 0 : static_cast<int>(count.whole());
}

Json Caller::Ask(const std::string& name, Parameters parameters)
{
  number++;
  return Repeat(name, std::move(parameters));
}

Json Caller::Repeat(const std::string& name, Parameters parameters) const
{
  parameters.insert(parameters.begin(), userId);
  return Send({Call(name, parameters)});
}

Json Caller::Send(const std::vector<Json>& calls) const
{
  httplib::Params form{{"halt", "7"}, {"sign", ""}};
  // The token is still empty during the login, so that call goes out without token and number.
  if (!token.empty()) form.insert({{"token", token}, {"pkgIndex", std::to_string(number)}});
  // The form may hold the same key several times, so several calls can travel in one post, each in
  // a list of its own.
  for (const Json& call : calls) form.emplace("*", Json::List({call}).ToText());
  const auto answer = Connect(server_.address()).Post("/", form);
  // A failed connection or a body that isn't JSON gives an empty value.
  return Json::Parse(answer ? answer->body : "").value_or(Json());
}

Json Caller::Call(const std::string& name, const Parameters& parameters)
{
  return Json::List({name, Json::List(parameters)});
}

void AnswersTest::GrowTulip(Caller& caller, const std::string& bed) const
{
  constexpr int tulip = 40010001;
  const Json plant = caller.Do("plant.plant", {bed, tulip, now()})["plant"];
  // Passes just the time that is left, so the tulip is ripe at this very moment.
  server_.Pass(static_cast<double>(plant["harvestTime"].whole()) - server_.time());
}

int AnswersTest::Edit(const std::string& statement) const
{
  sqlite3* database = nullptr;
  EXPECT_EQ(sqlite3_open((folder_ / "practice.db").c_str(), &database), SQLITE_OK);
  EXPECT_EQ(sqlite3_exec(database, statement.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
  // SQLite counts the rows of the last INSERT, UPDATE or DELETE, so a text with several statements
  // reports the last one alone.
  const int changed = sqlite3_changes(database);
  sqlite3_close(database);
  return changed;
}
