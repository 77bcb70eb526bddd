#include "building/StorageFullTip.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/messages/ReadingTime.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/UITipHelper.h"

REFLECT(StorageFullTip, Component, m_LBName, m_LBText, m_BtnGo, OnGo, OnClick)

void StorageFullTip::Show(const DepotInfoPtr& full, const UITipDataPtr& record)
{
  constexpr float timeToReachTheButton = 1;
  depot_ = full;
  tip_ = record;
  m_LBName->SetText(depot_ && depot_->depotItemInfo ? ID::ItemName(depot_->depotItemInfo->itemDefId) : "");
  m_LBText->SetText(TextOf(depot_ && !depot_->nextLevel ? "storage_full_largest" : "storage_full"));
  m_BtnGo->SetActive(depot_ != nullptr);
  CancelCalls({this, &StorageFullTip::End});  // start the time again
  CallLater(ReadingTime::Of(m_LBName->text() + m_LBText->text()) + timeToReachTheButton,
            {this, &StorageFullTip::End});
}

// It covers a part of the town or window, so a tap beside it closes it. But the second half of a double tap
// belongs to what has opened it.
void StorageFullTip::Update()
{
  for (const Touch& touch : Input::touches) {
    const Object* at = touch.target;
    while (at && at != object().get()) at = at->parent().get();
    if (touch.hasBegun && !at && !Ui::IsDoubleTap()) return End();
  }
}

void StorageFullTip::End()
{
  UITipHelper::Instance()->HideTipImp(tip_.lock());
}

void StorageFullTip::OnClick()
{
  End();
}

void StorageFullTip::OnGo(Object*)
{
  const DepotInfoPtr wanted = depot_;
  End();
  Messenger::Broadcast(DepotEvent::OpenStoragePanel, {wanted});
}
