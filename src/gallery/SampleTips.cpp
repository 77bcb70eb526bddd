/*
 * Shows tips on the chosen targets half a second after the object is enabled; disabling it cancels
 * that call and hides the tip of `ItemInfoGoTipUI`.
 */
#include "gallery/SampleTips.h"

#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "ui/tips/ItemInfoGoTipUI.h"
#include "ui/tips/ItemInfoTipUI.h"

REFLECT(SampleTips, Component, itemDefId, named, OPTIONAL(counted, led))

void SampleTips::OnEnable()
{
  CallLater(0.5f, {this, &SampleTips::Show});  // wait until the texts are loaded
}

void SampleTips::OnDisable()
{
  // The object may be disabled within the half second, and then `Show` must not run any more.
  CancelCalls({this, &SampleTips::Show});
  if (ItemInfoGoTipUI::instance) ItemInfoGoTipUI::instance->object()->SetActive(false);
}

void SampleTips::Show()
{
  auto* const tips = UITipHelper::Instance();
  if (counted) tips->ShowItemTip(UITipHelper::TipType::Count, counted, itemDefId);
  if (led) tips->ShowItemGoTip(led, itemDefId);
  for (const auto& target : named) {
    const auto tip = tips->ShowTip(target, {}, UITipHelper::ItemTipTemplate(), false, false, true);
    // A target whose tip is missing or has no `ItemInfoTipUI` is skipped, and the others still get
    // theirs.
    const auto panel = tip && tip->TipObject ? tip->TipObject->Get<ItemInfoTipUI>() : Ref<ItemInfoTipUI>();
    if (!panel) continue;
    panel->Name->SetText(ID::ItemName(itemDefId));
    panel->Description->SetText(ID::ItemDescription(itemDefId));
    UITipHelper::Place(tip->TipObject, target, 10, true);
  }
}
