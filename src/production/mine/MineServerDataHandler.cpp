/*
 * Hands the player's mine record from the login data to MineProxy, which starts working or idle
 * accordingly.
 */
#include "production/mine/MineServerDataHandler.h"

#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "production/making/WorkmenUtility.h"
#include "production/mine/MineProxy.h"

REGISTER WorkmenUtility::Kind(WorkmenUtility::Mine,
                              {.parser = []() -> std::unique_ptr<IWorkmenServerDataHandler> {
                                return std::make_unique<MineServerDataHandler>();
                              }});

void MineServerDataHandler::ParseServerInfo(const GameInitAck& ack)
{
  const auto* found = ack.mineList.Get(AppData::USER_ID);
  // No record, a null record and a record without finds all count as nothing there; Init then
  // leaves the mine free.
  const bool isSomethingThere = found && *found && !(*found)->drop.empty();
  MineProxy::Automatic()->Init(MineProxy::mine, isSomethingThere ? found->get() : nullptr);
}
