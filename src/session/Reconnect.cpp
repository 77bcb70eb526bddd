#include "session/Reconnect.h"

#include "config/ConfigManagerExt.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"

REFLECT(Reconnect, Component, ReconnectBtn, Title, Content, BtnLabel)

void Reconnect::OnEnable()
{
  Title->SetText(ConfigManagerExt::GetTextByConfigId("network_title"));
  Content->SetText(ConfigManagerExt::GetTextByConfigId("network_describe"));
  BtnLabel->SetText(ConfigManagerExt::GetTextByConfigId("network_button"));
}

void Reconnect::Start()
{
  ReconnectBtn->onClick += {this, &Reconnect::reconnect};
}

void Reconnect::reconnect(Object*)
{
  const Ref<Object> notice = object();
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  if (notice) notice->SetActive(false);
}
