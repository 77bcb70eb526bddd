/*
 * On waking, routes the animator's x value through DoAction1 into the target sprite's fillAmount;
 * if there is no sprite, DoAction1 stays as it was.
 */
#include "ui/motion/IceDelegateAniSpriteFillAmount.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Sprite.h"
#include "ui/motion/IceDelegateAnimator.h"

REFLECT(IceDelegateAniSpriteFillAmount, Component)

void IceDelegateAniSpriteFillAmount::Awake()
{
  const auto animator = object()->Get<IceDelegateAnimator>();
  const auto filled = animator ? animator->Target()->Get<Sprite>() : Ref<Sprite>();
  if (filled) animator->DoAction1 = {filled.get(), [filled](float value) { filled->fillAmount = value; }};
}
