#pragma once

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"
#include "platform/tween/Curve.h"

ENUM(UIAnimationCurveType, GainItem)

// A curve in the layout for the speed of a movement.
class UIAnimationCurve : public Component {
  REFLECTED
 public:
  UIAnimationCurveType m_CurveType = UIAnimationCurveType::GainItem;
  Curve m_Curve;
};
