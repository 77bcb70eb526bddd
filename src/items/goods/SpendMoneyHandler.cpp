/*
 * Pays gems through `EntityManager`, whose result 0 means success. A quick buy sums up all items,
 * pays once, and then sends one request per item and adds that item to the player's things in the
 * same step.
 */
#include "items/goods/SpendMoneyHandler.h"

#include "items/goods/EntityManager.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/ItemRequests.h"
#include "net/AppData.h"

bool SpendMoneyHandler::SpendMoney(int money)
{
  return EntityManager::Instance()->ChangeDiamond(-money) == 0;
}

bool SpendMoneyHandler::QuickBuyItem(const std::vector<int>& itemDefIds, const std::vector<int>& itemNums,
                                     int exId)
{
  if (itemDefIds.size() != itemNums.size()) return false;
  int price = 0;
  for (size_t i = 0; i < itemDefIds.size(); i++) {
    price += ItemProxy::Instance()->QuickBuyNeedMoney(itemDefIds[i], itemNums[i]);
  }
  auto* manager = EntityManager::Instance();
  // Paying the sum before the loop means that too few gems buy nothing, not just the first items.
  if (manager->ChangeDiamond(-price, EntityParam().WithoutAnim()) != 0) return false;
  for (size_t i = 0; i < itemDefIds.size(); i++) {
    std::make_shared<ItemQuickBuyReq>(AppData::USER_ID, itemDefIds[i], itemNums[i], exId)->Do();
    manager->Do({EntityBehaviourType::Gain, itemDefIds[i], itemNums[i]},
                EntityParam().WithoutAnim().AddAnyWay());
  }
  return true;
}
