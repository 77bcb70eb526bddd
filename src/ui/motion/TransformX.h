/*
 * Helpers that change an object's position, scale and rotation in place. Vector3X does the work
 * where some coordinates are to keep their value.
 */
#pragma once

#include "platform/scene/Object.h"
#include "ui/motion/VectorX.h"

namespace UI::Util {

// Changes single coordinates of an object's position.
struct TransformX {
  // One number in coords sets x, two set x and y, and the rest stay; more than three throw
  // std::invalid_argument.
  static void SetLocalPosition(Object& xform, const std::vector<float>& coords)
  {
    Vector3X::Set(xform.localPosition, coords);
  }
  static void SetLocalPosition(Object& xform, Vec3 pos, bool includeZ)
  {
    Vector3X::Copy(xform.localPosition, pos, includeZ);
  }
  static void SetPosition(Object& xform, Vec3 pos, bool includeZ)
  {
    // The world position is read first, so that its z is there to keep when includeZ is false.
    Vec3 world = xform.position();
    Vector3X::Copy(world, pos, includeZ);
    xform.SetPosition(world);
  }
  static void SetLocalScale(Object& xform, const std::vector<float>& coords)
  {
    Vector3X::Set(xform.localScale, coords);
  }

  static void SetLocalX(Object& xform, float x) { xform.localPosition.x = x; }
  static void SetLocalY(Object& xform, float y) { xform.localPosition.y = y; }
  static void SetLocalZ(Object& xform, float z) { xform.localPosition.z = z; }
  static void AdjustLocalX(Object& xform, float delta) { xform.localPosition.x += delta; }
  static void AdjustLocalY(Object& xform, float delta) { xform.localPosition.y += delta; }
  static void AdjustLocalZ(Object& xform, float delta) { xform.localPosition.z += delta; }

  static void Flip(Object& xform, bool isHorizontal)
  {
    // Changing the sign mirrors the object and keeps its size, so a second flip undoes the first.
    float& side = isHorizontal ? xform.localScale.x : xform.localScale.y;
    side = -side;
  }
  static void Reset(Object& xform)
  {
    xform.localPosition = xform.localRotation = {};
    xform.localScale = {1, 1, 1};
  }
  static void CopyFrom(Object& xform, const Object& rhs)
  {
    // These are local values, so under different parents the two objects can still stand apart.
    xform.localPosition = rhs.localPosition;
    xform.localScale = rhs.localScale;
    xform.localRotation = rhs.localRotation;
  }
};

}  // namespace UI::Util
