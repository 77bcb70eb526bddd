/*
 * On waking, makes the animator's DoAction1 write each x value into the target's progress bar;
 * without an animator or a bar nothing is connected.
 */
#include "ui/motion/IceDelegateAniProgressBarValue.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/ProgressBar.h"
#include "ui/motion/IceDelegateAnimator.h"

REFLECT(IceDelegateAniProgressBarValue, Component)

void IceDelegateAniProgressBarValue::Awake()
{
  const auto animator = object()->Get<IceDelegateAnimator>();
  const auto filled = animator ? animator->Target()->Get<ProgressBar>() : Ref<ProgressBar>();
  if (filled) animator->DoAction1 = {filled.get(), [filled](float value) { filled->SetValue(value); }};
}
