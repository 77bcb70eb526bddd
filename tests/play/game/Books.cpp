/*
 * Collects what the game's holders believe into one JSON object and finds where two such objects
 * differ. Static page objects call Join before the tests run, which stores a function under the
 * page's name and notes the holder's type. Read calls these functions anew each time, so a read
 * before and one after loading the server's data give the two sides. Differences walks both sides
 * together and adds a line of text for each mismatch.
 */
#include "tests/play/game/Books.h"

#include <cstdlib>
#include <map>
#include <set>
#include <typeindex>

#include "core/news/Proxy.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "platform/base/Reflection.h"

namespace {

auto& Pages()
{
  // A static inside the function exists from its first use, so pages in other source files can
  // join while the program's statics are still being set up, in whatever order.
  static std::map<std::string, std::function<Json()>> pages;
  return pages;
}

auto& Holders()
{
  static std::set<std::type_index> holders;
  return holders;
}

std::string IdsOf(const Json& record)
{
  std::string ids;
  for (const auto& [name, value] : record.members()) {
    // With userId 7, fieldId 3 and plantId 5, in this order, the key is "3-5".
    if (name != "userId" && name.ends_with("Id")) ids += (ids.empty() ? "" : "-") + value.ToText();
  }
  return ids;
}

// The order of a list doesn't matter, so sort the records by their ids.
Json Keyed(const Json& json)
{
  if (!json.isList() || json.size() == 0 || !json[0].isObject()) return json;
  Json keyed = Json::Object();
  for (const Json& record : json.list()) keyed[IdsOf(record)] = record;
  return keyed;
}

bool IsNothing(const Json& json)
{
  // A count of 0 equals a missing entry, as one side may leave out what the other lists with 0.
  return json.isNone() || json == 0 || json == "" || json == false ||
         ((json.isObject() || json.isList()) && json.size() == 0);
}

// Nothing counts as now: a wait may end a moment earlier in the game than on the server.
bool IsSameMoment(const Json& a, const Json& b)
{
  constexpr std::int64_t firstTime = 1'000'000'000, little = 3;
  const auto moment = [](const Json& json) {
    // A finished wait that reads as 0 takes the current time, so it matches an end at most 3
    // seconds away. Counts stay below firstTime, so 180 and 181 still differ.
    return IsNothing(json) ? ServerTime::Now() : json.isWhole() ? json.whole() : 0;
  };
  return moment(a) > firstTime && moment(b) > firstTime && std::abs(moment(a) - moment(b)) <= little;
}

void Compare(const std::string& path, const Json& gameJson, const Json& serverJson,
             std::vector<std::string>& differences)
{
  const Json game = Keyed(gameJson), server = Keyed(serverJson);
  if (game.isObject() && server.isObject()) {
    std::set<std::string> names;
    for (const Json* side : {&game, &server}) {
      for (const auto& [name, value] : side->members()) names.insert(name);
    }
    names.erase("userId");
    for (const std::string& name : names) {
      Compare(path + (path.empty() ? "" : "/") + name, game[name], server[name], differences);
    }
    return;
  }
  if (game == server || (IsNothing(game) && IsNothing(server)) || IsSameMoment(game, server)) return;
  const auto tell = [](const Json& json) { return IsNothing(json) ? "nothing" : json.ToText(); };
  differences.push_back(path + ": " + tell(game) + " in the game, " + tell(server) + " on the server");
}

}  // namespace

void Books::Join(const std::string& name, const std::type_info& holder, std::function<Json()> tell)
{
  Pages()[name] = std::move(tell);
  Holders().insert(holder);
}

std::vector<std::string> Books::HoldersWithoutPage()
{
  std::vector<std::string> missing;
  for (const IProxy* holder : SessionParts::Holders()) {
    // This gives the actual class of the object, so a page must name that class and not a base of
    // it.
    if (!Holders().contains(typeid(*holder))) missing.push_back(types::NameOf(typeid(*holder)));
  }
  return missing;
}

Json Books::Read()
{
  Json books = Json::Object();
  for (const auto& [name, tell] : Pages()) books[name] = tell();
  return books;
}

std::vector<std::string> Books::Differences(const Json& game, const Json& server)
{
  std::vector<std::string> differences;
  Compare("", game, server, differences);
  return differences;
}
