#include "session/Reconnect.h"

#include "config/ConfigManagerExt.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"

REFLECT(Reconnect, Component, ReconnectBtn, Title, Content, BtnLabel)

void Reconnect::OnEnable()
{
  if (Title) Title->SetText(ConfigManagerExt::GetTextByConfigId("network_title"));
  if (Content) Content->SetText(ConfigManagerExt::GetTextByConfigId("network_describe"));
  if (BtnLabel) BtnLabel->SetText(ConfigManagerExt::GetTextByConfigId("network_button"));
}

void Reconnect::Start()
{
  if (ReconnectBtn) ReconnectBtn->onClick += {this, &Reconnect::reconnect};
}

void Reconnect::reconnect(Object*)
{
  const Ref<Object> notice = object();
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  if (notice) notice->SetActive(false);
}
