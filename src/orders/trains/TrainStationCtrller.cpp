#include "orders/trains/TrainStationCtrller.h"

#include "core/news/Messenger.h"
#include "items/town/UserDataManager.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/base/Reflection.h"
#include "render/ThingDepth.h"

REFLECT(TrainStationCtrller, ThingCtrller, help)

void TrainStationCtrller::Awake()
{
  ThingCtrller::Awake();
  const auto* trains = TrainOrderProxy::Automatic();
  const auto asks = [](const TrainOrderInfoPtr& train) { return train && train->isNeedAskFriendByTrain(); };
  if (help) help->SetActive(asks(trains->NormalTrainInfo) || asks(trains->LuxuryTrainInfo));
}

void TrainStationCtrller::ReDepth(const Grid& grid)
{
  ThingCtrller::ReDepth(grid);
  object()->localPosition.z -= ThingDepthWrap::TrainStation_DepthFix;
}

// Works in friends' towns too, where the player can help.
void TrainStationCtrller::OnClicked()
{
  if (UserDataManager::Automatic()->IsRobot()) return;
  ThingCtrller::OnClicked();
  Messenger::Broadcast(TrainOrderEvent::OpenTrainStation);
}
