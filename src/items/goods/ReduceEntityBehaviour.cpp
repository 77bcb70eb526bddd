/*
 * Checks and takes costs, choosing by module type between things in store and currencies. The
 * check changes nothing. Carrying out a cost tests the amount again before taking it, so it
 * doesn't rely on an earlier check, and it also shows the change or leads the player to the store.
 */
#include "items/goods/ReduceEntityBehaviour.h"

#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ItemChange.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"

EntityBehaviour::Result ReduceEntityBehaviour::DoCheckBehaviourCondition(const EntityData& data,
                                                                         const EntityParam&)
{
  switch (data.moduleType) {
    using enum EntityBehaviourModuleType;
    case Item:
    case GoodsPackaging:
      return data.currCount() < data.count ? Result::StorageLowLimit : Result::Success;
    case Diamond:
    case Token:
    case GameCurrency:
      return ReduceGameCurrencyBehaviour::CheckReduceGameCurrency(data.itemDefId, data.count);
    default:
      return Result::Success;
  }
}

EntityBehaviour::Result ReduceEntityBehaviour::DoBehaviour(const EntityData& data, const EntityParam& param)
{
  const EntityAnimParam& anim = param.AnimParam;
  switch (data.moduleType) {
    using enum EntityBehaviourModuleType;
    case Item:
    case GoodsPackaging:
      return ReduceItemBehaviour::ReduceItem(data.itemDefId, data.count, anim.hasAnim, anim.animStartPos);
    case Diamond:
    case Token:
    case CocExperince:
    case GameCurrency:
      return ReduceGameCurrencyBehaviour::ReduceGameCurrency(data.itemDefId, data.count, anim.hasAnim,
                                                             anim.animStartPos);
    default:
      return Result::Success;
  }
}

DepotEntityBehaviourType ReduceGameCurrencyBehaviour::CheckReduceGameCurrency(int currencyDefId, int count)
{
  using enum DepotEntityBehaviourType;
  // The shortage to report is chosen first and the amount compared once at the end, so each
  // currency has its own result but shares the same comparison.
  DepotEntityBehaviourType tooLittle;
  switch (static_cast<ItemType>(currencyDefId)) {
    case ItemType::Gem:
      tooLittle = GemLowLimit;
      break;
    case ItemType::Token:
      tooLittle = TokenLowLimit;
      break;
    case ItemType::CocMoney:
      tooLittle = CocMoneyLowLimit;
      break;
    case ItemType::CollectionCoin:
      tooLittle = CollectMoneyLowLimit;
      break;
    case ItemType::Coupon:
      tooLittle = CouponLowLimit;
      break;
    default:
      // A currency outside the list fails whatever the count, so `ReduceGameCurrency` refuses it
      // too.
      return OtherError;
  }
  // Having exactly the price is enough: 50 of 50 passes, while 49 reports the shortage.
  return UserDataManager::Instance()->GetCurrency(currencyDefId) < count ? tooLittle : Success;
}

DepotEntityBehaviourType ReduceGameCurrencyBehaviour::ReduceGameCurrency(int currencyDefId, int count, bool,
                                                                         Vec3 animStartPos)
{
  using enum DepotEntityBehaviourType;
  // The check's own result is dropped here: the caller gets `OtherError` for each failure and
  // learns the kind of shortage only by calling `CheckReduceGameCurrency` itself.
  if (CheckReduceGameCurrency(currencyDefId, count) != Success) {
    FeatureAnswers::OpenRecharge(currencyDefId, true);
    return OtherError;
  }
  // The flying picture is always shown when money is paid.
  UserDataManager::Instance()->AddCurrency(currencyDefId, -count, true, animStartPos);
  return Success;
}

DepotEntityBehaviourType ReduceItemBehaviour::ReduceItem(int itemDefId, int count, bool hasAnim,
                                                         Vec3 animStartPos)
{
  using enum DepotEntityBehaviourType;
  const auto item = ItemProxy::Instance()->GetItemInfo(itemDefId);
  if (!item) return OtherError;
  ItemChange change(item);
  // This test needs a depot. For an item without one, `ReduceItem` below decides alone whether
  // there are enough.
  if (change.depot && change.depot->itemsAmount() < count) {
    Tell::Message("item is not enough");
    return StorageLowLimit;
  }
  // It takes the whole count or nothing: with 2 in store and 3 asked for, the 2 remain and the
  // result is `StorageLowLimit`.
  const bool isTaken = ItemProxy::Instance()->ReduceItem(itemDefId, count);
  // The count is negative because it is a loss, and it is told only after the items are really
  // gone.
  if (isTaken) change.Tell(-count, hasAnim, animStartPos);
  Messenger::Broadcast(DepotEvent::DelItem, {itemDefId});
  return isTaken ? Success : StorageLowLimit;
}
