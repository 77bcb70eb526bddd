#pragma once

#include "platform/base/EventNames.h"

// Events for the depots and their windows. The argument is a `DepotInfo`. For AddItem and DelItem it is the
// id of the item whose count has changed.
EVENT_NAMES(DepotEvent, SetStorageInfo, AddItem, DelItem, ShowDepotFullTip, OpenStoragePanel,
            CloseStoragePanel, OpenUpgradePanel, CloseUpgradePanel, SetUpgradeInfo, BuyUpgradeMaterial,
            UpgradeDepot, UpgradeDepotSuccess);
