#pragma once

#include <optional>

#include "core/time/TownStay.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Knows the player's own view of the town: the place and the zoom that he has chosen with his fingers or the
// wheel. Windows, lessons and scenes move the camera too. When they are over and the player rests, his own
// view comes back.
class PlayerView : public Component {
  REFLECTED
 public:
  // He has something to do at the place that the camera shows or moves to, so it is his own now. His zoom
  // still comes back. If he watches something there, the camera waits for that.
  static void Stay(float watchingTime = 0);
  static float Zoom();  // his own
  // After a visit he finds the place where he has left his own town.
  static void LeaveHome();
  static void ComeHome();
  static void ForgetHome() { home_.reset(); }  // another player may log in next

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  struct View {
    Vec2 middle;
    float zoom = 0;
  };

  static bool AreLike(const View& a, const View& b);
  static View Now();
  void Begin();
  void Follow();
  View Wanted() const;

  static inline Ref<PlayerView> I;
  static inline std::optional<Vec2> home_;

  View own_, shown_;
  int moves_ = 0;         // of `Focus`; all others are the player's
  float rested_ = 0;      // for how many seconds the player has done nothing
  bool wasBusy_ = false;  // since the camera has left his own view
  Ref<TownStay> stay_;
};
