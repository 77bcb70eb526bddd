/*
 * Records visits with their gifts, tells the listeners about them and adds up coins.
 */
#include "samples/Garden.h"

int Garden::Receive(const Visit& visit, int gift)
{
  visits.push_back(visit);
  // The gift goes to the stored copy; the caller's visit keeps its coins.
  visits.back().coins += gift;
  onVisit(visits.back());
  return visits.back().coins;
}

std::optional<int> Garden::Find(const std::string& who) const
{
  for (const Visit& visit : visits) {
    if (visit.who == who) return visit.coins;
  }
  return std::nullopt;
}

int Garden::Earn(const std::shared_ptr<Visit>& visit, const std::vector<Visit>* others)
{
  int coins = visit->coins;
  // Null `others` counts as an empty list, so only the coins of `visit` are left.
  for (const Visit& other : others ? *others : std::vector<Visit>()) coins += other.coins;
  return coins;
}

void Garden::Open(std::unique_ptr<Guest> owner)
{
  guest = std::move(owner);
}
