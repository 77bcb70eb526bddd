/*
 * Lends tips to cells and opens them on a press, a tooltip or a click. BindTarget keeps the tip
 * that a cell already has, or gets one from Take, then stores the item in it and hooks the events
 * of the cell. Those events only carry the cell, so the handlers find the tip again by its target.
 * UnbindTarget clears the target, which marks the tip as free for the next Take.
 */
#include "ui/tips/ItemInfoTipHelper.h"

#include <algorithm>

#include "core/news/MonoActionListener.h"
#include "items/goods/ItemProxy.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(ItemInfoTipHelper, Component)

Ref<ItemInfoTipUI> ItemInfoTipHelper::Find(const Object* target) const
{
  const auto found = std::find_if(tips_.begin(), tips_.end(),
                                  [&](const auto& tip) { return tip && tip->target.get() == target; });
  return found == tips_.end() ? Ref<ItemInfoTipUI>() : *found;
}

// Returns a tip that isn't used, or makes a new one. Tips that were destroyed with their window are removed
// from the list.
Ref<ItemInfoTipUI> ItemInfoTipHelper::Take()
{
  std::erase_if(tips_, [](const auto& tip) { return !tip; });
  // A null target stands for a free tip, so the same search serves both purposes.
  if (const auto unbound = Find(nullptr)) return unbound;
  const auto prefab = UITipHelper::ItemTipTemplate();
  if (!prefab) return {};
  const auto made = prefab->Clone(UITipHelper::Instance()->Root());
  made->SetActive(false);
  const auto tip = made->Get<ItemInfoTipUI>();
  if (tip) tips_.push_back(tip);
  return tip;
}

Ref<ItemInfoTipUI> ItemInfoTipHelper::BindTarget(const Ref<Object>& target, int itemDefId, Vec3 posOffset)
{
  if (!target) return {};
  auto tip = Find(target.get());
  if (!tip) tip = Take();
  if (!tip) return {};
  tip->target = target;
  tip->itemDefId = itemDefId;
  tip->posOffset = posOffset;
  if (const auto events = target->Get<EventListener>()) {
    // A cell is bound again whenever its item changes, so its handlers must not pile up.
    events->onPress.AddOnce({this, &ItemInfoTipHelper::OnPress});
    events->onTooltip.AddOnce({this, &ItemInfoTipHelper::OnPress});
    events->onClick.AddOnce({this, &ItemInfoTipHelper::OnClick});
  }
  // The cell can vanish while its tip is open, so the tip is hidden with it.
  MonoActionListener::AddOrGetMonoActionListener(target)->onDisableCallback = {tip.get(),
                                                                               [tip] { tip->Hide(); }};
  return tip;
}

void ItemInfoTipHelper::UnbindTarget(const Ref<ItemInfoTipUI>& itemInfoTipUI)
{
  if (!itemInfoTipUI) return;
  // The tip is free from here on. The local copy is still needed to unhook the old cell.
  const Ref<Object> target = std::exchange(itemInfoTipUI->target, {});
  itemInfoTipUI->itemDefId = -1;
  itemInfoTipUI->Hide();
  if (!target) return;
  if (const auto events = target->Get<EventListener>()) {
    events->onPress -= {this, &ItemInfoTipHelper::OnPress};
    events->onTooltip -= {this, &ItemInfoTipHelper::OnPress};
    events->onClick -= {this, &ItemInfoTipHelper::OnClick};
  }
  // Otherwise the old cell, when disabled later, would hide the tip although it serves another
  // cell by then.
  if (const auto listener = target->Get<MonoActionListener>()) listener->onDisableCallback = {};
}

void ItemInfoTipHelper::OnPress(Object* go, bool isPressed)
{
  const auto tip = Find(go);
  if (!tip) return;
  // A Hide that is still pending from an earlier click would close the tip in the middle of this
  // press.
  tip->CancelCalls({tip.get(), &ItemInfoTipUI::Hide});
  isPressed ? tip->Show() : tip->Hide();
}

// After a short click the tip stays long enough to read it.
void ItemInfoTipHelper::OnClick(Object* go)
{
  const auto tip = Find(go);
  if (!tip) return;
  // The release of the press has hidden the tip, so it is opened again. This must come before
  // TimeToRead, which measures the texts of the tip that is shown.
  tip->Show();
  tip->CallLater(ItemInfoTipUI::TimeToRead(), {tip.get(), &ItemInfoTipUI::Hide});
}
