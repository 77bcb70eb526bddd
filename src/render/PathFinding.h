#pragma once

#include <optional>
#include <vector>

#include "core/Grid.h"
#include "platform/base/Event.h"
#include "platform/scene/Object.h"

// A straight stretch of a way. To one that may be skipped the mover jumps, from wherever it was.
struct PathFindingNode {
  Vec3 start, end;
  int type = 0;
  bool skip = false;
};

// Drives an object along straight stretches at a steady speed, and tells where it is.
//   const auto path = PathFinding::PathFindAccordingTo(object(), {{home, corner}, {corner, end}}, 3);
//   path->EndMove = {this, &TrackCtrller::OnArrived};
// Callbacks stay for the next way, until they are replaced or removed.
class PathFinding : public Component {
  REFLECTED
 public:
  using VoidDelegate = Delegate<void()>;

  VoidDelegate EndMove;
  Delegate<void(const Grid& cell)> chgGrid;            // at each point of the way
  Delegate<void(const Vec3& direction)> ChgDirection;  // of length 1

  // `myspeef` in units a second. Without one, or without a way, nothing moves. With `noZChange` it keeps its
  // depth.
  static Ref<PathFinding> PathFindAccordingTo(const Ref<Object>& go,
                                              const std::vector<PathFindingNode>& nodes, float myspeef,
                                              const VoidDelegate& startCallback = {}, bool noZChange = false);
  static void Stop(const Ref<Object>& go, bool removeListeners = false);

 protected:
  void Update() override;

 private:
  struct Point {
    Vec3 at;
    bool isJumpedTo = false;
  };

  void Begin(const std::vector<PathFindingNode>& nodes, float speed, bool keepsDepth);
  void Move(float seconds);
  void Arrive();
  void Turn();
  Vec3 Target() const;

  Event<> onStart_;
  std::vector<Point> points_;
  size_t next_ = 0;
  float speed_ = 0;
  bool keepsDepth_ = false;
  int run_ = 0;  // another one for each way: a callback may begin the next
};
