/*
 * Handles a product cell in the workshop window: its picture, its tip, and its drag onto a slot.
 * Pressing shows the tip and releasing hides it, while a tap shows it for a while and may add a
 * hint. A drop on a container broadcasts AddProduceToSlot, and the workshops' handling takes over
 * from there. Locked products keep their tip, but a drop has no effect.
 */
#include "production/workshops/BuildingProductItemDataWrap.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/goods/ItemInfo.h"
#include "items/town/GuideAnswers.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/drag/DragHint.h"
#include "ui/lists/DataWrapAwardItem.h"
#include "ui/lists/GridList.h"
#include "ui/tips/UITipHelper.h"

REFLECT(BuildingProductItemDataWrap, DataWrapContentItem, Icon, Sprite)

namespace {

bool HasFreeTray(const BuildingProducePtr& product)
{
  const auto all = BuildingWorkmenProxy::Automatic()->workmenList();
  // One workshop that makes this product and has room is enough, even if others are full. The
  // product is compared as a pointer, so it must be the same object that the workshop lists.
  return std::ranges::any_of(all, [&](const BuildingWorkmenInfoPtr& workshop) {
    return std::ranges::count(workshop->produces, product) > 0 && workshop->slotQueue->CanAddProduct();
  });
}

}  // namespace

void BuildingProductItemDataWrap::InitItem()
{
  tipScript = object()->Get<UIDragDropItemExtendTip>();
  const auto events = EventListener::Get(*object());
  events->onPress.AddOnce({this, &BuildingProductItemDataWrap::Press});
  events->onClick.AddOnce({this, &BuildingProductItemDataWrap::Tap});
}

void BuildingProductItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  info = data.As<BuildingProducePtr>();
  if (!info) return;
  const bool isOpen = info->isUnlock();
  const EntityData& shown = info->iconEntity;
  Icon->SetGray(!isOpen);
  Icon->SetSpriteName(ID::IIcon(shown.itemDefId));
  // A count of 1 is left blank; a count of 3 is written as "3".
  Icon->SetCountString(shown.count > 1 ? std::to_string(shown.count) : "");
  if (!tipScript) return;
  tipScript->SetOnCloneCallBack({this, &BuildingProductItemDataWrap::OnClone});
  // A locked product gets a null callback, which also replaces the one left from an open product
  // shown here before.
  tipScript->SetOnDragDropCallBack(isOpen ? UIDragDropItemExtendTip::DragDropCallBack(
                                                this, &BuildingProductItemDataWrap::onDragDropCallback)
                                          : nullptr);
}

// The tip is beside the cell, on the side with more room.
void BuildingProductItemDataWrap::Press(Object*, bool state)
{
  if (!info || !tipScript) return;
  // An earlier tap may have left a call that hides the tip. Without this it would close the new
  // tip too early.
  CancelCalls({this, &BuildingProductItemDataWrap::HideTip});
  if (!state) return HideTip();
  SoundFX::Instance()->PlayFx(Sound::Sound_Product_ClickDefault);
  if (GlobalBubble::I) GlobalBubble::I->HideMessage();  // the last hint would cover the tip
  constexpr int left = 2;
  // Cells 0 to 2 get their tip 200 to the right, and cells from 3 on get it 200 to the left.
  const Vec2 beside(RealIndex() <= left ? 200 : -200, 70);
  const auto tip =
      UITipHelper::Instance()->ShowTip(object(), beside, tipScript->TipPrefab, true, false, true);
  if (tip && tip->TipObject) setTipsInfo(tip->TipObject);
}

void BuildingProductItemDataWrap::HideTip()
{
  UITipHelper::Instance()->HideTip(object(), true, true);
}

// A tap shows what the product needs, and that it must be dragged or why that isn't possible now.
void BuildingProductItemDataWrap::Tap(Object* go)
{
  // The guide explains it now.
  if (GuideAnswers::IsWaitingFor(WindowName::BuildingWorkmenPanel, object()->name)) return;
  // A release may already have hidden the tip, so it is shown again. Press also cancels the older
  // delayed call, so it must come before the new one is set.
  Press(go, true);
  CallLater(DragHint::readingTime, {this, &BuildingProductItemDataWrap::HideTip});
  if (!info || !info->isUnlock()) return;
  // A full workshop is reported first. With room but missing materials no hint appears, as the tip
  // already lists what is needed.
  if (!HasFreeTray(info)) return DragHint::Show("flower_hint_full", object().get());
  if (MaterialRows::AreAllThere(info->needMaterial)) DragHint::Teach("machine_hint_drag", object().get());
}

void BuildingProductItemDataWrap::setTipsInfo(const Ref<Object>& tipObject) const
{
  const bool isOpen = info->isUnlock();
  // The parts are found by their names in the tip's prefab. One that is missing there is skipped,
  // and the rest is still filled in.
  const auto show = [&](const char* name, bool isShown) {
    const auto part = tipObject->Find(name);
    if (part) part->SetActive(isShown);
    return part;
  };
  const auto write = [&](const char* name, bool isShown, const std::string& text) {
    const auto part = show(name, isShown);
    const auto label = part ? part->Get<Label>() : Ref<Label>();
    if (label) label->SetText(text);
  };
  const auto& item = info->itemInfo();
  write("Title", true, ID::ItemName(info->iconEntity.itemDefId));
  write("Time", isOpen, TimeStringFormat::Format(info->config->produceTime(), TimeStringFormat::Mode_Simple));
  // A product without item info is shown with a stock of 0.
  write("Storage", isOpen, TextOf("machine_goods_product", {item ? item->itemCount() : 0}));
  // The required level is read only for a locked product; an open one gets an empty text and the
  // line is hidden.
  write("LockContent", !isOpen,
        isOpen ? "" : TextOf("extensions_unlockLevel", {info->checkLockEntity->count}));
  const auto materials = show("MaterialList", isOpen);
  const auto list = materials ? materials->Get<GridList>() : Ref<GridList>();
  if (list) list->SetDatas(DataWrapAwardItem::Datas(info->needMaterial));
}

// The copy under the finger shows only the picture. For a locked product it shows nothing.
void BuildingProductItemDataWrap::OnClone(UIDragDropItem* me, UIDragDropItem* clone)
{
  // The clone may be missing or have no such script, and then it is left as it is.
  const auto copy =
      clone ? clone->object()->Get<BuildingProductItemDataWrap>() : Ref<BuildingProductItemDataWrap>();
  if (!copy) return;
  if (copy->Sprite) copy->Sprite->SetActive(false);
  if (info->isUnlock()) {
    // The clone is filled from this cell's product, which also sets its picture and count.
    copy->UpdateData(info);
  } else if (copy->Icon) {
    copy->Icon->object()->SetActive(false);
  }
}

void BuildingProductItemDataWrap::onDragDropCallback(UIDragDropItemExtendTip* item, Object* dropped,
                                                     bool isOnContainer)
{
  // Only this cell's own object counts, and only when it was let go over a container.
  if (dropped != object().get() || !isOnContainer) return;
  // Handling the event may remove the dragged item, so it is held in a Ref and tested again before
  // OnEnd is sent to it.
  const Ref<UIDragDropItemExtendTip> kept = item;
  Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlot, {info});
  if (kept) kept->object()->Send("OnEnd", kept->GuideTrigger);
}
