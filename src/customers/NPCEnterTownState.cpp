/*
 * Walks a customer to the shop's door and then moves on to the next state. A start cell cuts the
 * way down to what is left of it. If the way isn't finished, the customer leaves instead. The door
 * opens on arrival or earlier, at the outdoor cell.
 */
#include "customers/NPCEnterTownState.h"

#include <cmath>
#include <limits>

#include "customers/NPCCtrller2.h"

Routine NPCEnterTownState::Run(std::optional<Grid> startGrid)
{
  std::vector<Grid> way = npcCtrller->listShopPath();
  if (!way.empty() && startGrid) way = RestOfWay(way, *startGrid);
  if (!way.empty()) npcCtrller->Place(way.front());
  npcCtrller->UpdateWalkState();
  co_await WalkThroughTown(way, {this, &NPCEnterTownState::OnChangeGrid});
  if (!way.empty() && !m_PathCtrller.hasArrived()) co_return stateCtrller->ChangeToState(NPCStateType::Leave);
  npcCtrller->OpenDoor();
  stateCtrller->NextState();
}

void NPCEnterTownState::OnChangeGrid(const Grid&, const Grid& to)
{
  if (to == npcCtrller->outdoorOpenPos()) npcCtrller->OpenDoor();
}

std::vector<Grid> NPCEnterTownState::RestOfWay(const std::vector<Grid>& way, const Grid& start)
{
  // Find the part of the way on which the cell lies. If there is none, take the one whose end is nearest.
  size_t best = 0;
  float nearest = std::numeric_limits<float>::max();
  for (size_t i = 0; i + 1 < way.size(); i++) {
    const Vec2 at{start.SingleX(), start.SingleY()}, from{way[i].SingleX(), way[i].SingleY()},
        to{way[i + 1].SingleX(), way[i + 1].SingleY()};
    const float rest = (to - at).length();
    // From (0, 0) to (4, 0) the point (1, 0) gives 1 + 3 - 4 = 0 and lies on the part; (1, 1)
    // gives about 0.58.
    const bool isOnIt = std::abs((at - from).length() + rest - (to - from).length()) < 0.001f;
    if (!isOnIt && rest >= nearest) continue;
    best = i;
    nearest = rest;
    if (isOnIt) break;
  }
  std::vector<Grid> left{start};
  // The minimum keeps an empty way in range.
  left.insert(left.end(), way.begin() + static_cast<std::ptrdiff_t>(std::min(best + 1, way.size())),
              way.end());
  return left;
}
