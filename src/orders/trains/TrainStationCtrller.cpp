/*
 * Draws the station on the map asleep or awake by the town's level, and asks for the window on a
 * click. The look is set with the item and again whenever `TownLook` is renewed, so it follows a
 * new level.
 */
#include "orders/trains/TrainStationCtrller.h"

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/news/Messenger.h"
#include "items/town/UserDataManager.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/base/Reflection.h"
#include "render/ThingDepth.h"

REFLECT(TrainStationCtrller, ThingCtrller, help, house, level)

void TrainStationCtrller::Awake()
{
  ThingCtrller::Awake();
  TownLook::OnRenewed += {this, [this](int) { ShowLook(); }};
  const auto* trains = TrainOrderProxy::Automatic();
  const auto asks = [](const TrainOrderInfoPtr& train) { return train && train->isNeedAskFriendByTrain(); };
  if (help) help->SetActive(asks(trains->NormalTrainInfo) || asks(trains->LuxuryTrainInfo));
}

void TrainStationCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  ShowLook();
}

int TrainStationCtrller::NeededLevel() const
{
  const auto* row =
      Item() ? ConfigManager::Find(&Module_item_defConfig::itemDefId, Item()->itemDefId()) : nullptr;
  return row ? row->unlockLv : 0;
}

void TrainStationCtrller::ShowLook()
{
  const bool isAsleep = TownLook::Level() < NeededLevel();
  // With a needed level of 5, level 4 shows the sleeping picture and the number 5, and level 5 the
  // normal picture. A renewal may come before the item is set, hence the check.
  if (Item()) house->SetSprite(Item()->resName() + (isAsleep ? "_lock" : ""));
  level->text = std::to_string(NeededLevel());
  level->object()->SetActive(isAsleep);
}

void TrainStationCtrller::ReDepth(const Grid& grid)
{
  ThingCtrller::ReDepth(grid);
  // This subtracts from the current z, so it relies on the base call to set the depth anew;
  // otherwise the shift would add up.
  object()->localPosition.z -= ThingDepthWrap::TrainStation_DepthFix;
}

// Works in friends' towns too, where the player can help.
void TrainStationCtrller::OnClicked()
{
  if (UserDataManager::Automatic()->IsRobot()) return;
  ThingCtrller::OnClicked();
  Messenger::Broadcast(TrainOrderEvent::OpenTrainStation);
}
