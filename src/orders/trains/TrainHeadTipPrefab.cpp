/*
 * Fills a given tip object with a train's rewards: the caption, the list and a background scaled
 * to their number.
 */
#include "orders/trains/TrainHeadTipPrefab.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Label.h"
#include "ui/lists/DataWrapAwardItem.h"
#include "ui/lists/GridList.h"

REFLECT(TrainHeadTipPrefab, Component, TrainHeadPrefab)

// The background is wide enough for five rewards, and narrower when there are fewer.
void TrainHeadTipPrefab::UpdateTipInfo(const Ref<Object>& tipObject, const TrainOrderInfoPtr& info) const
{
  if (!tipObject || !info) return;
  const auto text = tipObject->Find("text"), items = tipObject->Find("items"), ground = tipObject->Find("bg");
  const auto label = text ? text->Get<Label>() : Ref<Label>();
  if (label) label->SetText(TextOf("common_rewards_txt"));
  const Args rewards = DataWrapAwardItem::Datas(info->allRewards);
  const auto list = items ? items->Get<GridList>() : Ref<GridList>();
  if (list) list->SetDatas(rewards);
  // Each reward adds 0.2 to the horizontal scale: three give 0.6 and five give 1. There is no
  // upper limit, so six give 1.2.
  if (ground) ground->localScale = {static_cast<float>(rewards.size()) * 0.2f, 1, 1};
}
