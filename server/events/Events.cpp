/*
 * Filters the event table by type and time, and finds local midnights.
 */
#include "server/events/Events.h"

std::vector<const Events::Row*> Events::Running(const GameData& data, Type type, int now)
{
  std::vector<const Row*> running;
  for (const Row& row : data.Rows<Row>()) {
    if (row.type == type && row.starting <= now && now <= row.ending) running.push_back(&row);
  }
  return running;
}

const Events::Row* Events::OfLevel(const GameData& data, Type type)
{
  return data.Find(&Row::type, static_cast<int32_t>(type));
}

int Events::Midnight(const Town& town, int moment)
{
  constexpr int day = 86400;
  // With offset 3600, moment 90000 is 7200 seconds into the local day, so midnight is 82800.
  return moment - (moment + town.state.timezoneOffset) % day;
}
