#include "social/LikeSelectGiftPanel.h"

#include "config/ConfigManagerExt.h"
#include "platform/base/Reflection.h"

REFLECT(LikeSelectGiftPanel, UIBasePanel, lb_title, emptyTipsTxtGo, tabs, items, putin, UpdateTab,
        UpdateSelect)

void LikeSelectGiftPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  UpdateSelect({});
  UpdateTab(args);
  tabs->UpdateAttribute({"1"});
}

// The selected thing stays selected when the other depot is shown.
void LikeSelectGiftPanel::UpdateTab(const Args& args)
{
  if (args.size() < 2) return;
  currDepotType = args[0].As<int>();
  const Args gifts = args[1].As<Args>();
  const bool isBarn = currDepotType == DepotInfo::DEPOT;
  lb_title->SetText(ConfigManagerExt::GetTextByConfigId(isBarn ? "storage_title" : "flowerStorage_title"));
  items->SetDatas(gifts, true);
  emptyTipsTxtGo->SetActive(gifts.empty());
  UpdateSelect({LikeSelectPutIn::GetSelectItemInfo()});
}

void LikeSelectGiftPanel::UpdateSelect(const Args& args)
{
  putin->UpdateSelectItem(args.empty() ? nullptr : args[0].As<ItemInfoPtr>());
  items->UpdateAttribute(args);
}
