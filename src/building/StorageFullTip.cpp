#include "building/StorageFullTip.h"

#include "core/news/Messenger.h"
#include "core/time/TimerWrap.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "ui/tips/UITipHelper.h"

REFLECT(StorageFullTip, Component, m_LBName, m_BtnGo, OnGo)

void StorageFullTip::Show(const DepotInfoPtr& full, const UITipDataPtr& record)
{
  constexpr int seconds = 3;
  const std::string timer = "StorageFullTip";
  depot = full;
  tip = record;
  m_LBName->SetText(depot && depot->depotItemInfo ? ID::ItemName(depot->depotItemInfo->itemDefId) : "");
  m_BtnGo->SetActive(depot != nullptr);
  TimerWrap::Instance()->DestroyTimer(timer);  // start the time again
  TimerWrap::Instance()->ListenToTimer(timer, {}, {this, [this](const Args&) { End(); }}, seconds);
}

void StorageFullTip::End()
{
  UITipHelper::Instance()->HideTipImp(tip.lock());
}

void StorageFullTip::OnGo(Object*)
{
  const DepotInfoPtr wanted = depot;
  End();
  Messenger::Broadcast(DepotEvent::OpenStoragePanel, {wanted});
}
