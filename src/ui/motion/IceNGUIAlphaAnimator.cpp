/*
 * Fades one widget to TargetAlpha. OnStartPlay has to run before Interpolate, as it finds the
 * widget and, without UseInitAlpha, notes the alpha to start from.
 */
#include "ui/motion/IceNGUIAlphaAnimator.h"

#include "platform/base/Reflection.h"

REFLECT(IceNGUIAlphaAnimator, IceAnimator, InitAlpha, TargetAlpha, StaticAlpha, UseInitAlpha)

void IceNGUIAlphaAnimator::Animate(float initialAlpha, float targetAlpha)
{
  if (!Play()) return;
  InitAlpha = initialAlpha;
  TargetAlpha = targetAlpha;
}

void IceNGUIAlphaAnimator::OnStartPlay()
{
  m_Widget = Target()->Get<Widget>();
  // Noted before the first change; reading it during the fade would blend from an already changed
  // alpha.
  if (!UseInitAlpha && m_Widget) m_InitColor = m_Widget->color.a;
}

void IceNGUIAlphaAnimator::Interpolate(const std::vector<float>& args)
{
  const float start = UseInitAlpha ? InitAlpha : m_InitColor;
  // From 1 to 0, a curve value of 0.25 gives 0.75.
  if (m_Widget) m_Widget->color.a = start + args[0] * (TargetAlpha - start);
}

void IceNGUIAlphaAnimator::ResetToStaticState()
{
  m_Widget = Target()->Get<Widget>();
  if (m_Widget) m_Widget->color.a = StaticAlpha;
}

void IceNGUIAlphaAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceNGUIAlphaAnimator*>(&other)) {
    copy->InitAlpha = InitAlpha;
    copy->TargetAlpha = TargetAlpha;
  }
}
