#pragma once

#include "platform/base/EventNames.h"

// What features tell the depots and their windows. The argument is a `DepotInfo`; for AddItem and DelItem it
// is the id of the item whose count changed.
EVENT_NAMES(DepotEvent, SetStorageInfo, AddItem, DelItem, ShowDepotFullTip, OpenStoragePanel,
            CloseStoragePanel, OpenUpgradePanel, CloseUpgradePanel, SetUpgradeInfo, BuyUpgradeMaterial,
            UpgradeDepot, UpgradeDepotSuccess);
