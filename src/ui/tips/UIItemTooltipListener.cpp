/*
 * Opens and closes the tip of one item in answer to the pointer events of its own object. Start
 * adds four handlers, and OnDestroy removes the same four. A press or a resting pointer shows the
 * tip, depending on m_IsShowWhenPressDown, and a release hides it in both cases. For the type Go
 * these handlers react only to a click, and none of them hides it again.
 */
#include "ui/tips/UIItemTooltipListener.h"

#include "engine/sounds/UIPlaySoundX.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "ui/tips/ItemInfoTipUI.h"

REFLECT(UIItemTooltipListener, Component, localScreenOffset, itemId, tipType, checkUnlock,
        OPTIONAL(m_IsShowWhenPressDown))

void UIItemTooltipListener::Start()
{
  const auto events = EventListener::Get(*object());
  events->onTooltip.AddOnce({this, &UIItemTooltipListener::OnToolTip});
  events->onPress.AddOnce({this, &UIItemTooltipListener::OnUIPress});
  events->onDragStart.AddOnce({this, &UIItemTooltipListener::onUIDragStart});
  events->onClick.AddOnce({this, &UIItemTooltipListener::OnUIClick});
}

void UIItemTooltipListener::OnDestroy()
{
  const auto events = object()->Get<EventListener>();
  if (!events) return;
  events->onTooltip -= {this, &UIItemTooltipListener::OnToolTip};
  events->onPress -= {this, &UIItemTooltipListener::OnUIPress};
  events->onDragStart -= {this, &UIItemTooltipListener::onUIDragStart};
  events->onClick -= {this, &UIItemTooltipListener::OnUIClick};
}

void UIItemTooltipListener::OnUIPress(Object*, bool isPressed)
{
  if (tipType == UITipHelper::TipType::Go) return;
  // A click just before may have left a delayed Hide, which would close the tip that this press
  // opens.
  CancelCalls({this, &UIItemTooltipListener::Hide});
  if (!isPressed) return Hide();
  if (m_IsShowWhenPressDown) Show();
}

void UIItemTooltipListener::OnToolTip(Object*, bool isShown)
{
  if (tipType == UITipHelper::TipType::Go || m_IsShowWhenPressDown) return;
  isShown ? Show() : Hide();
}

void UIItemTooltipListener::onUIDragStart(Object*)
{
  if (tipType != UITipHelper::TipType::Go) Hide();
}

void UIItemTooltipListener::OnUIClick(Object*)
{
  if (!object()->Get<UIPlaySoundX>()) SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  // If a release hid the tip just before, this brings it back.
  Show();
  // After a short click the tip stays long enough to read it.
  if (tipType != UITipHelper::TipType::Go)
    CallLater(ItemInfoTipUI::TimeToRead(), {this, &UIItemTooltipListener::Hide});
}

void UIItemTooltipListener::Show()
{
  if (itemId < 1) return;
  // ShowItemTip reads this shared flag and resets it, so it must be set directly before the call.
  UITipHelper::checkUnlock = checkUnlock;
  UITipHelper::Instance()->ShowItemTip(tipType, object(), itemId, localScreenOffset);
  isShow = true;
}

void UIItemTooltipListener::Hide()
{
  isShow = false;
  UITipHelper::Instance()->HideTip(object(), false, true);
}
