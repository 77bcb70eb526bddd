/*
 * Picks view and mirroring from the signs of x and y; zero counts as left and down.
 */
#include "customers/NPCDirectionCtrller.h"

NPCDirectionInfo NPCDirectionCtrller::ChangeDirection(Vec3 speedDir)
{
  const bool isRight = speedDir.x > 0, isUp = speedDir.y > 0;
  using enum NPCDirectionType;
  m_Direction = isRight ? (isUp ? RightUp : RightDown) : (isUp ? LeftUp : LeftDown);
  return {isRight != isUp, isUp};
}
