/*
 * Empties the stall's and partner's data at the ClearCustomers step, keeping the objects
 * themselves so that pointers to them stay valid.
 */
#include "stall/FlowerLittleShopProxy.h"

#include "core/news/SessionParts.h"

REGISTER SessionParts::Step(SessionStep::ClearCustomers,
                            [](const GameInitAck*) { FlowerLittleShopProxy::Instance()->Clear(); });

void FlowerLittleShopProxy::Clear()
{
  shopData->Clear();
  partnerData->InitData(nullptr);
}
