/*
 * Turns the raw JSON parameters of a call into checked numbers, texts, lists, cells and records,
 * and throws `Refused` when one doesn't fit. The larger readers build on the small ones, so a
 * building is found by a cell that has already been checked. Times also go through the town's
 * `Contact`, where a passed moment is noted and affects later times.
 */
#include "server/net/Call.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "server/net/Contact.h"

namespace {

constexpr int mapSize = 100;
constexpr size_t longestList = 1000;

int WholeNumber(const Json& json)
{
  if (!json.isWhole()) throw Refused{};
  const auto number = json.whole();
  // A number too large for an int changes in the cast: 4294967301 would become 5. The comparison
  // refuses it.
  if (number != static_cast<int>(number)) throw Refused{};
  return static_cast<int>(number);
}

std::string CellOf(const Json& json)
{
  const auto parts = Text::Split(json.isText() ? json.text() : "", "x");
  if (parts.size() != 2) throw Refused{};
  // An unreadable part becomes -1 and fails the range check below. "12x7" is accepted, but "100x5"
  // isn't, as coordinates end at 99.
  const int x = Text::ToNumber<int>(parts[0]).value_or(-1), y = Text::ToNumber<int>(parts[1]).value_or(-1);
  if (x < 0 || y < 0 || x >= mapSize || y >= mapSize) throw Refused{};
  return Town::CellAt(x, y);
}

// The result refers into `json`, which must live as long as the list is used.
const std::vector<Json>& ListOf(const Json& json)
{
  if (!json.isList() || json.size() > longestList) throw Refused{};
  return json.list();
}

// Some lists and maps are sent as a text that contains JSON.
Json Unpacked(const Json& given)
{
  // Unreadable text becomes null, which the callers then refuse because it is neither a list nor a
  // map.
  return given.isText() ? Json::Parse(given.text()).value_or(Json()) : given;
}

}  // namespace

int Call::Number(size_t place) const
{
  return WholeNumber(parameters[place]);
}

int Call::Count(size_t place) const
{
  const int count = Number(place);
  if (count < 1) throw Refused{};
  return count;
}

std::string Call::Text(size_t place) const
{
  if (!parameters[place].isText()) throw Refused{};
  return parameters[place].text();
}

std::vector<int> Call::Numbers(size_t place) const
{
  std::vector<int> numbers;
  // Kept in a variable because `ListOf` returns a reference into it.
  const Json list = Unpacked(parameters[place]);
  for (const Json& number : ListOf(list)) numbers.push_back(WholeNumber(number));
  return numbers;
}

Vo::IntMap Call::Counts(size_t place) const
{
  const Json map = Unpacked(parameters[place]);
  if (!map.isObject() || map.size() > longestList) throw Refused{};
  Vo::IntMap counts;
  for (const auto& [thing, count] : map.members()) {
    counts[thing] = WholeNumber(count);
    if (counts[thing] < 1) throw Refused{};
  }
  return counts;
}

int Call::Time(size_t place) const
{
  return town.Private<Contact>().Believe(Number(place), world.now());
}

bool Call::HasPassed(int moment, size_t place) const
{
  // The later of the two clocks decides: a moment of 100 has passed when the server is at 98 but
  // the believed time is 101.
  if (moment > std::max(Time(place), world.now())) return false;
  town.Private<Contact>().NoteReached(moment);
  return true;
}

std::string Call::Cell(size_t place) const
{
  return CellOf(parameters[place]);
}

std::string Call::Start(size_t place) const
{
  const auto& cells = ListOf(parameters[place]);
  if (cells.size() != 2) throw Refused{};
  // Called just for its check, so a malformed second cell still refuses the call.
  CellOf(cells[1]);
  return CellOf(cells[0]);
}

Vo::Building& Call::Building(size_t cell) const
{
  return Known(town.BuildingAt(Cell(cell)));
}

Vo::Building& Call::Building(size_t cell, size_t layer) const
{
  return Known(town.BuildingAt(Cell(cell), Number(layer)));
}

Town& Call::TownOf(size_t place) const
{
  Town* other = world.Change(Number(place));
  if (!other) throw Refused{NoSuchTown};
  return *other;
}
