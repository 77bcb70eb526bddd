#pragma once

#include <optional>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/scene/Component.h"

class FlowerLittleShopHireNPC;

// Walks the partner of the little stall along his two ways: out of the town, and back with his box.
class FlowerLittleShopHireNPCPathCtrller : public Component {
  REFLECTED
 public:
  // Called with the last cell, or with none when the way was empty.
  using Arrived = Delegate<void(const std::optional<Grid>& cell)>;
  struct EnterPath {
    std::vector<Grid> listPoint;
  };
  struct ExitPath {
    std::vector<Grid> listPoint;
  };

  void SetNPC(FlowerLittleShopHireNPC* hireNPC);
  void SetPath(EnterPath enterPath, ExitPath exitPath);
  std::optional<Grid> workingPoint() const;  // where he stands when he doesn't walk
  void SetToWorkPosition();
  // Starts his way into the town. It ends the way that he is on.
  void Enter(const Arrived& callback, float speed) { Begin(m_EnterPath.listPoint, callback, speed, true); }
  void Exit(const Arrived& callback, float speed) { Begin(m_ExitPath.listPoint, callback, speed, false); }

 private:
  void Begin(const std::vector<Grid>& points, const Arrived& callback, float speed, bool isEnter);
  Routine Walk(std::vector<Grid> points, Arrived callback, float speed, bool isEnter);
  void __SetNPCPosition(Vec2 point);

  Ref<FlowerLittleShopHireNPC> m_HireNPC;
  EnterPath m_EnterPath;
  ExitPath m_ExitPath;
  Routine m_WalkEnumerator;
};
