#pragma once

#include <optional>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Event.h"
#include "platform/scene/Object.h"

// A straight stretch of a path. The object jumps to a stretch that may be skipped, wherever it was.
struct PathFindingNode {
  PathFindingNode() = default;
  PathFindingNode(Vec3 from, Vec3 to, int kind = 0, bool isSkipped = false)
      : start(from), end(to), type(kind), skip(isSkipped)
  {
  }

  Vec3 start, end;
  int type = 0;
  bool skip = false;
};

// Moves an object along straight stretches at a constant speed, and tells where it is.
//   const auto path = PathFinding::PathFindAccordingTo(object(), {{home, corner}, {corner, end}}, 3);
//   path->EndMove = {this, &TrackCtrller::OnArrived};
// Callbacks are kept for the next path, until they are replaced or removed.
class PathFinding : public Component {
  REFLECTED
 public:
  using VoidDelegate = Delegate<void()>;

  VoidDelegate EndMove;
  Delegate<void(const Grid& cell)> chgGrid;            // called at each point of the path
  Delegate<void(const Vec3& direction)> ChgDirection;  // the vector has the length 1

  // `myspeef` is in units per second. Without it, or without a path, nothing moves. With `noZChange` the
  // object keeps its depth.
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
  int run_ = 0;  // a new number for each path, as a callback may start the next one
};
