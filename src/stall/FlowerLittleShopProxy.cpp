#include "stall/FlowerLittleShopProxy.h"

#include "core/SessionParts.h"

static const SessionParts::Step clears(SessionStep::ClearCustomers, [](const GameInitAck*) {
  FlowerLittleShopProxy::Instance()->Clear();
});

void FlowerLittleShopProxy::Clear()
{
  shopData->Clear();
  partnerData->InitData(nullptr);
}
