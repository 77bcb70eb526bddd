/*
 * Plays the celebration once when the window opens and shows the close button when the animation
 * has stopped. The first order is reported to the server and noted in `OrderProxy` at opening, so
 * it counts even if the player leaves halfway.
 */
#include "orders/letters/FirstOrderCompletePanel.h"

#include "net/APINameConst.h"
#include "net/Requests.h"
#include "orders/letters/OrderProxy.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(FirstOrderCompletePanel, UIBasePanel, m_animation, m_closeBtn, m_efxPanel)

void FirstOrderCompletePanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  PlayAnimation("story_order");
  SetCloseBtnState(false);
  SendDoneFirst();
  SetEfxPanelDepth();
}

void FirstOrderCompletePanel::Update()
{
  // Asked in each update, as no callback tells the end of the animation.
  SetCloseBtnState(IsOver());
}

void FirstOrderCompletePanel::Close(Object* obj)
{
  // Guards calls that don't come from the hidden button.
  if (IsOver()) UIBasePanel::Close(obj);
}

void FirstOrderCompletePanel::PlayAnimation(const std::string& name)
{
  m_animation->Play(name, 1, true, {}, "default", true, false);
}

void FirstOrderCompletePanel::SetCloseBtnState(bool isShown)
{
  if (m_closeBtn->activeSelf() != isShown) m_closeBtn->SetActive(isShown);
}

void FirstOrderCompletePanel::SendDoneFirst()
{
  std::make_shared<Request>(APINameConst::OrderDoneFirst, Args{AppData::USER_ID, ServerTime::Now()})->Do();
  OrderProxy::Automatic()->SetFirstCompletion(true);
}

void FirstOrderCompletePanel::SetEfxPanelDepth()
{
  const auto panel = object()->Get<Panel>();
  // One above the window's own panel, so that the effects are drawn over it.
  if (panel) m_efxPanel->depth = panel->depth + 1;
}
