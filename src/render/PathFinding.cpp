/*
 * Moves an object along a list of points at constant speed and reports each new cell, direction
 * and the end. Begin flattens the nodes into points, Update calls Move each frame, and Move calls
 * Arrive at every point reached. Callbacks may stop or restart the path, so run_ changes with each
 * Begin and Stop, and code that has called one compares it before going on.
 */
#include "render/PathFinding.h"

#include "core/grid/MapMath.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(PathFinding, Component)

Ref<PathFinding> PathFinding::PathFindAccordingTo(const Ref<Object>& go,
                                                  const std::vector<PathFindingNode>& nodes, float myspeef,
                                                  const VoidDelegate& startCallback, bool noZChange)
{
  if (!go) return {};
  auto path = go->Get<PathFinding>();
  if (!path) path = go->Add<PathFinding>();
  if (nodes.empty() || myspeef <= 0) return path;
  if (startCallback) path->onStart_.AddOnce(startCallback);
  path->Begin(nodes, myspeef, noZChange);
  return path;
}

void PathFinding::Stop(const Ref<Object>& go, bool removeListeners)
{
  const auto path = go ? go->Get<PathFinding>() : Ref<PathFinding>();
  if (!path) return;
  // Makes a Begin, Move or Arrive that is still under way give up after its callback returns.
  path->run_++;
  path->points_.clear();
  if (!removeListeners) return;
  path->EndMove = {};
  path->chgGrid = {};
  path->ChgDirection = {};
  path->onStart_.clear();
}

void PathFinding::Begin(const std::vector<PathFindingNode>& nodes, float speed, bool keepsDepth)
{
  const int run = ++run_;
  speed_ = speed;
  keepsDepth_ = keepsDepth;
  next_ = 0;
  points_.clear();
  for (const PathFindingNode& node : nodes) {
    // Each node adds two points, its start and its end. Only a start can be jumped to.
    points_.push_back({node.start, node.skip});
    points_.push_back({node.end});
  }
  if (points_.front().isJumpedTo) object()->SetPosition(Target());
  onStart_();
  // The callback may have cleared or replaced the points, which Turn would then read wrongly.
  if (run != run_) return;
  Turn();
  // With no time to spend, this only handles points where the object already stands.
  Move(0);
}

Vec3 PathFinding::Target() const
{
  const Vec3 at = points_[next_].at;
  return keepsDepth_ ? Vec3(at.xy(), object()->position().z) : at;
}

void PathFinding::Update()
{
  if (!points_.empty()) Move(Clock::delta);
}

// When it reaches a point, it uses the rest of the time for the next stretch.
void PathFinding::Move(float seconds)
{
  const int run = run_;
  while (run == run_ && next_ < points_.size()) {
    const Vec3 at = object()->position(), way = Target() - at;
    const float distance = way.length(), reach = seconds * speed_;
    // At 10 units away, speed 4 and 0.5 seconds, the reach is 2, so it covers a fifth of the way.
    if (distance > reach) return object()->SetPosition(at + way * (reach / distance));
    object()->SetPosition(Target());
    // A point 1 unit away at speed 4 takes 0.25 of 0.5 seconds and leaves 0.25.
    seconds -= distance / speed_;
    Arrive();
  }
}

void PathFinding::Arrive()
{
  const int run = run_;
  const Vec3 at = points_[next_].at;
  next_++;
  chgGrid(MapMath::WorldPosToGrid2(at));
  if (run != run_) return;
  if (next_ < points_.size()) {
    if (points_[next_].isJumpedTo) object()->SetPosition(Target());
    return Turn();
  }
  // Cleared before the callback, so that a path begun inside EndMove keeps its points.
  points_.clear();
  EndMove();
}

void PathFinding::Turn()
{
  const Vec3 way = Target() - object()->position();
  // A stretch of no length keeps the last direction and avoids dividing by zero.
  if (way.length() > 0) ChgDirection(way / way.length());
}
