/*
 * Registers the curve component and its two fields for reflection.
 */
#include "ui/motion/UIAnimationCurve.h"

#include "platform/base/Reflection.h"

REFLECT(UIAnimationCurve, Component, m_CurveType, m_Curve)
