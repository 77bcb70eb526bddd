/*
 * Checks whether a gain fits and then applies it. DoBehaviour chooses a helper by the module type,
 * and the helper passes the gain on to the class that keeps the number: ItemProxy,
 * StoredBuildings, UserDataManager or FeatureAnswers. Items need an ItemChange around the update
 * to tell listeners the old and new counts, while for currencies and experience the animation
 * options go along with the call. The check changes no counts, and DoBehaviour doesn't repeat it.
 */
#include "items/goods/GainEntityBehaviour.h"

#include "core/news/Messenger.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ID.h"
#include "items/goods/ItemChange.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/StoredBuildings.h"
#include "items/town/UserDataManager.h"

EntityBehaviour::Result GainEntityBehaviour::DoCheckBehaviourCondition(const EntityData& data,
                                                                       const EntityParam& param)
{
  // Module types other than Item pass without a look at the depots, GoodsPackaging among them.
  if (data.moduleType != EntityBehaviourModuleType::Item || param.ConditionParam.addAnyWay) {
    return Result::Success;
  }
  const auto depot = DepotProxy::Instance()->GetDepotByContainingItemDefId(data.itemDefId);
  // An item that no depot stores passes too.
  if (!depot || depot->depotConfig->itemLimit - depot->itemsAmount() >= data.count) return Result::Success;
  // This is sent by the check itself, so asking alone is enough to bring up the tip.
  Messenger::Broadcast(DepotEvent::ShowDepotFullTip, {depot});
  return depot->FullCode();
}

EntityBehaviour::Result GainEntityBehaviour::DoBehaviour(const EntityData& data, const EntityParam& param)
{
  const EntityAnimParam& anim = param.AnimParam;
  switch (data.moduleType) {
    using enum EntityBehaviourModuleType;
    case Item:
    case GoodsPackaging:
      return GainItemBehaviour::AddItem(data.itemDefId, data.count, anim.hasAnim, anim.animStartPos);
    // These four differ only in itemDefId, which is taken as the id of the currency, so it must be
    // set for diamonds too.
    case Diamond:
    case Token:
    case CocExperince:
    case GameCurrency:
      return GainGameCurrencyBehaviour::AddGameCurrency(data.itemDefId, data.count, anim.hasAnim,
                                                        anim.animStartPos);
    case Debris:
      return GainGameCurrencyBehaviour::AddDebris(data, anim.hasAnim, anim.animStartPos);
    case Experince:
      return GainExperinceBehaviour::AddExp(data.count, anim.hasAnim, anim.animStartPos);
    case FriendValue:
      // Friend values get no flying picture, so the animation options are dropped here.
      return GainFriendValueBehaviour::AddFriendValue(data.itemDefId, data.count);
    // Any other type changes nothing and counts as applied.
    default:
      return Result::Success;
  }
}

DepotEntityBehaviourType GainItemBehaviour::AddItem(int itemDefId, int count, bool hasAnim, Vec3 animStartPos)
{
  using enum DepotEntityBehaviourType;
  const auto item = ItemProxy::Instance()->GetItemInfo(itemDefId);
  if (!item) return OtherError;
  // Must be made before AddItem below. With 3 owned and 2 gained it remembers 3, and Tell later
  // reads 5 from the same ItemInfo.
  ItemChange change(item);
  const bool isTaken = ItemProxy::Instance()->AddItem(itemDefId, count);
  if (ID::CheckIsDecorate(itemDefId)) {
    // The count of a stored building comes from the build shop.
    if (int* const stored = StoredBuildings::Of(itemDefId)) {
      // ItemProxy doesn't keep this count, so the old value is saved by hand: with 4 stored and 2
      // gained, listeners are told 4, 6 and a change of 2.
      const int before = *stored;
      *stored += count;
      change.Tell(before, *stored, count, hasAnim, animStartPos);
    }
  } else {
    if (isTaken) change.Tell(count, hasAnim, animStartPos);
    Messenger::Broadcast(DepotEvent::AddItem, {itemDefId});
  }
  if (isTaken) return Success;
  return change.depot ? change.depot->FullCode() : GoodStorageUpperLimit;
}

DepotEntityBehaviourType GainGameCurrencyBehaviour::AddGameCurrency(int currencyDefId, int count,
                                                                    bool hasAnim, Vec3 animStartPos)
{
  UserDataManager::Instance()->AddCurrency(currencyDefId, count, hasAnim, animStartPos);
  return DepotEntityBehaviourType::Success;
}

DepotEntityBehaviourType GainGameCurrencyBehaviour::AddDebris(const EntityData& tdata, bool hasAnim,
                                                              Vec3 animStartPos)
{
  // The two calls use different ids: entityId here, itemDefId for the player's own count.
  FeatureAnswers::UpdateDebris(tdata.entityId, tdata.count);
  UserDataManager::Instance()->AddDebris(tdata.itemDefId, tdata.count, hasAnim, animStartPos);
  return DepotEntityBehaviourType::Success;
}

DepotEntityBehaviourType GainExperinceBehaviour::AddExp(int count, bool hasAnim, Vec3 animStartPos)
{
  UserDataManager::Instance()->AddUserExp(count, hasAnim, animStartPos, true, true);
  return DepotEntityBehaviourType::Success;
}

DepotEntityBehaviourType GainFriendValueBehaviour::AddFriendValue(int itemDefId, int count)
{
  FeatureAnswers::AddFriendshipExp(itemDefId, count);
  return DepotEntityBehaviourType::Success;
}
