#include "hud/ContactUsPanel.h"

#include "platform/base/Reflection.h"

REFLECT(ContactUsPanel, UIBasePanel, okBtn, OnCloseBtnClick)

void ContactUsPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (okBtn) okBtn->onClick = {this, &ContactUsPanel::Close};
}
