#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Vector.h"

ENUM(NPCDirectionType, LeftDown, LeftUp, RightUp, RightDown)

// How a person is drawn for one direction. There are two views: to the lower left and to the upper right. For
// the other two directions they are mirrored.
struct NPCDirectionInfo {
  bool isFlipX = false, isTurnBack = false;
};

// Chooses the view for a direction.
class NPCDirectionCtrller {
 public:
  NPCDirectionInfo ChangeDirection(Vec3 speedDir);
  NPCDirectionType direction() const { return m_Direction; }

 private:
  NPCDirectionType m_Direction = NPCDirectionType::LeftDown;
};
