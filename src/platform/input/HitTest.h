#pragma once

#include <vector>

#include "platform/drawing/SceneWalk.h"
#include "platform/input/Collider.h"

// Finds what lies under a point of the screen, as a camera draws it: front to back, by the order of drawing.
// A collider counts as deep as the picture on its own object, else as the lowest one below it. What is
// hidden, switched off or clipped away lets the touch through. What is touched `asSeen` lies behind all
// others where it shows nothing.
class HitTest : public SceneWalk {
 public:
  static std::vector<Ref<Collider>> At(const Camera& camera, Vec2 screenPoint);
  // Only the first of them, or of those that count.
  static Ref<Collider> Top(const Camera& camera, Vec2 screenPoint,
                           bool (*counts)(const Collider& collider) = nullptr);
  // What is gray and switched off, if it lies on top: the touch goes to what is below.
  static Ref<Object> GrayAt(const Camera& camera, Vec2 screenPoint);

 private:
  struct Hit {
    bool isSeen;
    DrawPlace order;
    Collider* collider;

    friend bool operator<(const Hit& a, const Hit& b)
    {
      return a.isSeen == b.isSeen ? a.order < b.order : b.isSeen;
    }
  };

  HitTest(const Camera& camera, Vec2 screenPoint, bool withGray = false);
  void Visit(Object& object, const Spot& spot) override;
  static Ref<Collider> TopHit(bool (*counts)(const Collider& collider));

  Vec2 world_;
  bool withGray_;
  static inline std::vector<Hit> hits_;  // kept, as a finger asks in each frame
};
