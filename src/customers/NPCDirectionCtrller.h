#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Vector.h"

ENUM(NPCDirectionType, LeftDown, LeftUp, RightUp, RightDown)

// How somebody is drawn who looks one way: there are two views, which look to the lower left and to the upper
// right. Mirrored they do for the others.
struct NPCDirectionInfo {
  bool isFlipX = false, isTurnBack = false;
};

// Chooses the view for a way.
class NPCDirectionCtrller {
 public:
  NPCDirectionInfo ChangeDirection(Vec3 speedDir);
  NPCDirectionType direction() const { return m_Direction; }

 private:
  NPCDirectionType m_Direction = NPCDirectionType::LeftDown;
};
