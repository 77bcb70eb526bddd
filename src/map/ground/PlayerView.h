#pragma once

#include <optional>

#include "platform/base/Vector.h"

// Brings the player's view of the town back after a scene or a visit. Nothing else moves the camera back:
// windows move it only as far as needed, and the player already reaches for the next thing there.
class PlayerView {
 public:
  static void BeginScene();  // call it before a scene moves the camera
  static void EndScene();
  static float Zoom();  // the player's own, also while a scene shows the town from farther away
  static void EnterTown(bool isOwn);
  static void LeaveOwnTown();
  static void ForgetOwnTown() { home_.reset(); }  // another player may log in next

 private:
  struct View {
    Vec2 middle;
    float zoom = 0;
  };
  struct SceneView {
    View before;
    double isSeenFrom = 0;  // `Clock::realTime`
  };

  static inline std::optional<SceneView> scene_;
  static inline std::optional<Vec2> home_;
};
