#pragma once

#include <vector>

#include "platform/drawing/SceneWalk.h"
#include "platform/input/Collider.h"

// Finds the objects at a point of the screen, from front to back in the drawing order. A collider has the
// place of the picture on its object, or otherwise of the lowest picture below it. Hidden, disabled and
// clipped objects are ignored. Where an `asSeen` object shows nothing, it comes after all others.
class HitTest : public SceneWalk {
 public:
  static std::vector<Ref<Collider>> At(const Camera& camera, Vec2 screenPoint);
  // Returns only the first one, or the first one for which `counts` is true.
  static Ref<Collider> Top(const Camera& camera, Vec2 screenPoint,
                           bool (*counts)(const Collider& collider) = nullptr);
  // Returns a gray, disabled object if it is in front. The touch itself goes to the object behind it.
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
  static inline std::vector<Hit> hits_;  // kept for the next call, as this runs in each frame
};
