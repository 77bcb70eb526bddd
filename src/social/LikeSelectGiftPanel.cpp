/*
 * Shows the things of one depot and keeps the list and the put-in part on the same selection.
 */
#include "social/LikeSelectGiftPanel.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"

REFLECT(LikeSelectGiftPanel, UIBasePanel, lb_title, emptyTipsTxtGo, tabs, items, putin, UpdateTab,
        UpdateSelect)

void LikeSelectGiftPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // This has to come before `UpdateTab`, which reads the selection back and would otherwise bring
  // the old one into the newly opened window.
  UpdateSelect({});
  UpdateTab(args);
  tabs->UpdateAttribute({"1"});
}

// The selected thing stays selected when the other depot is shown.
void LikeSelectGiftPanel::UpdateTab(const Args& args)
{
  if (args.size() < 2) return;
  currDepotType = Arg<int>(args, 0);
  const Args gifts = Arg<Args>(args, 1);
  const bool isBarn = currDepotType == DepotInfo::DEPOT;
  lb_title->SetText(TextOf(isBarn ? "storage_title" : "flowerStorage_title"));
  items->SetDatas(gifts, true);
  emptyTipsTxtGo->SetActive(gifts.empty());
  // `UpdateSelectItem` returns early for the same item, so the number the player has chosen
  // survives a change of depot.
  UpdateSelect({LikeSelectPutIn::GetSelectItemInfo()});
}

void LikeSelectGiftPanel::UpdateSelect(const Args& args)
{
  putin->UpdateSelectItem(Arg<ItemInfoPtr>(args, 0));
  items->UpdateAttribute(args);
}
