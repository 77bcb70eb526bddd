/*
 * Fills the notice of a lost connection with its texts each time it is enabled, and sends its
 * button's click back to the login.
 */
#include "session/Reconnect.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"

REFLECT(Reconnect, Component, ReconnectBtn, Title, Content, BtnLabel)

void Reconnect::OnEnable()
{
  Title->SetText(TextOf("network_title"));
  Content->SetText(TextOf("network_describe"));
  BtnLabel->SetText(TextOf("network_button"));
}

void Reconnect::Start()
{
  ReconnectBtn->onClick += {this, &Reconnect::reconnect};
}

void Reconnect::reconnect(Object*)
{
  // Held in a local and tested afterwards, because the return to the login may remove the notice.
  const Ref<Object> notice = object();
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  if (notice) notice->SetActive(false);
}
