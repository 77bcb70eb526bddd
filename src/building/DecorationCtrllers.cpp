#include "building/DecorationCtrllers.h"

#include "common/CommonItemID.h"
#include "engine/OpenPanelManager.h"
#include "platform/base/Reflection.h"

REFLECT(IndoorDecrorationCtrller, ConstructionCtrller2)
REFLECT(SpecialIndoorDecrorationCtrller, IndoorDecrorationCtrller)
REFLECT(OutdoorDecrorationCtrller, ConstructionCtrller2)
REFLECT(SimpleWallCtrller, ThingCtrller)

void IndoorDecrorationCtrller::OnClicked()
{
  ConstructionCtrller2::OnClicked();
  OpenPanelManager::Instance()->CloseTopWindow(false);
}

void IndoorDecrorationCtrller::ReDepth(const Grid& grid)
{
  ConstructionCtrller2::ReDepth(grid);
  if (!Item() || Item()->itemDefId() != CommonItemID::SpecialInddorDecroration) ThingCtrller::ReDepth(grid);
}

// Nobody waits for a decoration: it only shows itself.
void OutdoorDecrorationCtrller::_OnFinish(bool)
{
  _ChangeStateResource(static_cast<int>(ConstructionState::Finish));
}

void OutdoorDecrorationCtrller::OnClicked()
{
  ConstructionCtrller2::OnClicked();
  OpenPanelManager::Instance()->CloseTopWindow(false);
}
