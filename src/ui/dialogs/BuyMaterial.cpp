/*
 * Works out what a player lacks, sends a copy of the purchase to the window that offers it, and
 * later calls back. Callbacks and their parameter have to be set before opening, as the copy
 * carries them along.
 */
#include "ui/dialogs/BuyMaterial.h"

#include "core/news/Messenger.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "ui/dialogs/BuyMaterialHandler.h"

std::vector<int> BuyMaterial::Missing(const EntityList& needed)
{
  std::vector<int> missing;
  for (const EntityData& thing : needed) {
    const int owned = thing.currCount();
    // Needing 5 and owning 3 adds the item and 2.
    if (owned < thing.count) missing.insert(missing.end(), {thing.itemDefId, thing.count - owned});
  }
  return missing;
}

BuyMaterial& BuyMaterial::SetCallBacks(const CallBack& success, const CallBack& fail)
{
  successCallBack_ = success;
  failCallBack_ = fail;
  return *this;
}

BuyMaterial& BuyMaterial::SetCallBackParam(const Args& args)
{
  callBackParam_ = args;
  return *this;
}

void BuyMaterial::OpenBuyMaterialWindow(const std::vector<int>& items, int why)
{
  if (items.empty() || items.size() % 2 != 0) return;
  itemIds.clear();
  counts.clear();
  for (size_t i = 0; i < items.size(); i += 2) {
    itemIds.push_back(items[i]);
    counts.push_back(items[i + 1]);
  }
  exId = why;
  Messenger::Broadcast(BuyMaterialEvent::OpenBuyMaterialPanel, {std::make_shared<BuyMaterial>(*this)});
}

void BuyMaterial::OpenForCosts(const EntityList& all, int why)
{
  if (!EntityBehaviourUtil::KeepsSeeds(all)) return;
  costs = all;
  OpenBuyMaterialWindow(Missing(all), why);
}

void BuyMaterial::Answer(bool isBought)
{
  const CallBack callback = isBought ? successCallBack_ : failCallBack_;
  // Both are cleared before the call, so a second answer calls nobody, even one from within the
  // callback.
  successCallBack_ = failCallBack_ = {};
  if (callback) callback(callBackParam_);
}
