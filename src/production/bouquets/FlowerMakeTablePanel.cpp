/*
 * Fills the window of one table and turns a press of its button into an AddProduceToSlot event.
 * Opening it or choosing a bouquet leads through SelectProduct to UpdatStatus, which redraws all
 * that depends on the choice. The press only notes where a flight would begin and end; the flight
 * itself starts later, when the table's handler calls AddProductToSlot. The slots last shown stay
 * in cacheSlots, so that the press can match a free slot with its cell.
 */
#include "production/bouquets/FlowerMakeTablePanel.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/TimeStringFormat.h"
#include "engine/loaders/AssetUtility.h"
#include "items/goods/ID.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "production/bouquets/CloneFlowerFlyingAni.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/ProductItemDataWrap.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/lists/DataWrapAwardItem.h"

REFLECT(FlowerMakeTablePanel, UIBasePanel, m_LBTitle, ProductName, TimerText, ProductList, ProductIcon,
        MaterialGridList, SlotList, Timer, BtnMake, Flights, UpdateSlots, AddProductToSlot, SelectProduct)

void FlowerMakeTablePanel::InitPanel()
{
  UIBasePanel::InitPanel();
  BtnMake->successCallBack = {this, &FlowerMakeTablePanel::MakeBtnClick};
}

void FlowerMakeTablePanel::OnOpen(const Args& param)
{
  UIBasePanel::OnOpen(param);
  Ui::ShowsNew(*BtnMake->object());  // it uses up flowers
  const auto before = std::exchange(info, Arg<BuildingWorkmenInfoPtr>(param, 0));
  if (!info) return;
  // Another table's choice and slots must not linger. For the same table the cache is simply
  // refilled by ShowSlots.
  if (before != info) {
    mSelectProduce = nullptr;
    cacheSlots.clear();
  }
  ShowSlots();
  __RefreshTitle();
  ProductList->ResetScrollView({});
  // The first bouquet is chosen again even if the same table is reopened. A table without bouquets
  // passes null, which gives an empty name and a hidden timer.
  SelectProduct({info->produces.empty() ? nullptr : info->produces.front()});
}

void FlowerMakeTablePanel::__RefreshTitle()
{
  m_LBTitle->SetText(ID::ItemName(info->config->workmenId()));
}

// Without a table this returns the slots cached last and doesn't clear them.
const std::vector<SlotPtr>& FlowerMakeTablePanel::slots(const BuildingWorkmenInfoPtr& tinfo)
{
  if (tinfo) cacheSlots = tinfo->slotQueue->CanShowSlots();
  return cacheSlots;
}

void FlowerMakeTablePanel::ShowSlots()
{
  const auto& shown = slots(info);
  SlotList->SetDatas(Args(shown.begin(), shown.end()));
}

// The choice

void FlowerMakeTablePanel::SelectProduct(const Args& args)
{
  mSelectProduce = Arg<BuildingProducePtr>(args, 0);
  UpdatStatus();
}

// The chosen bouquet may be locked: a new player sees only locked ones.
std::string FlowerMakeTablePanel::WhyNotMake() const
{
  // The first obstacle found decides the text, and an empty string means that the bouquet can be
  // made. A locked bouquet has a checkLockEntity, since isUnlock is true without one.
  if (!info || !mSelectProduce) return "common_hint_choose";
  if (!mSelectProduce->isUnlock())
    return TextOf("extensions_unlockLevel", {mSelectProduce->checkLockEntity->count});
  if (!info->slotQueue->CanAddProduct()) return "flower_hint_full";
  // Only materials of the collect sort block the button. Other flowers may be short, because
  // BuildingWorkmenHandler offers to buy them after the press.
  const bool isMissing = std::ranges::any_of(mSelectProduce->needMaterial, [](const EntityData& material) {
    return material.isCollect() && !material.isCanUseCollect();
  });
  return isMissing ? "unlock_collect" : "";
}

void FlowerMakeTablePanel::UpdatStatus()
{
  BtnMake->SetUsable(WhyNotMake());
  Timer->SetActive(mSelectProduce != nullptr);
  ProductName->SetText(mSelectProduce ? ID::ItemName(mSelectProduce->config->produceId()) : "");
  if (mSelectProduce) {
    MaterialRows::SetColor(*BtnMake->object(), mSelectProduce->needMaterial);
    MaterialGridList->SetDatas(DataWrapAwardItem::Datas(mSelectProduce->needMaterial));
    AssetUtility::GetGoodsSprite(mSelectProduce->config->produceId(),
                                 {this, &FlowerMakeTablePanel::ShowPicture});
    TimerText->SetText(
        TimeStringFormat::Format(mSelectProduce->config->produceTime(), TimeStringFormat::Mode_Simple));
  }
  if (!info) return;
  ProductList->SetDatas(Args(info->produces.begin(), info->produces.end()), false);
  ProductList->UpdateAttribute({mSelectProduce});
}

// Scales a picture to the wanted size and keeps its shape. If its width or height fits already, it isn't
// changed.
Vec2 FlowerMakeTablePanel::Fit(int width, int height)
{
  // A size of zero or less is returned as it came, so 0 by 0 never reaches the division below.
  if (width == ProductIconSize || height == ProductIconSize || width <= 0 || height <= 0)
    return {static_cast<float>(width), static_cast<float>(height)};
  // The longer side becomes ProductIconSize and fractions are cut off: with 390, a picture of 780
  // by 521 has scale 0.5 and becomes 390 by 260. Smaller pictures grow: 195 by 65 becomes 390 by
  // 130.
  const double scale = static_cast<double>(ProductIconSize) / std::max(width, height);
  return {static_cast<float>(static_cast<int>(width * scale)),
          static_cast<float>(static_cast<int>(height * scale))};
}

void FlowerMakeTablePanel::ShowPicture(const TexturePtr& texture)
{
  if (!texture) return;
  ProductIcon->texture = texture;
  const Vec2 size = Fit(texture->width, texture->height);
  ProductIcon->width = static_cast<int>(size.x);
  ProductIcon->height = static_cast<int>(size.y);
}

void FlowerMakeTablePanel::Locating(int LocatingEntityID)
{
  if (!info) return;
  const auto found = std::ranges::find(info->produces, LocatingEntityID,
                                       [](const auto& product) { return product->config->produceId(); });
  if (found != info->produces.end()) ProductList->JumpToData(*found);
}

// Making a bouquet

void FlowerMakeTablePanel::MakeBtnClick(Object*)
{
  // Both ends are cleared first. If a cell isn't found this time, AddProductToSlot then skips the
  // flight and doesn't reuse the last one's ends.
  flyone = toone = {};
  ProductList->ForEachCell([this](DataWrapContentItem& cell, int) {
    const auto* own = dynamic_cast<ProductItemDataWrap*>(&cell);
    if (!flyone && own && own->mProduce() == mSelectProduce) flyone = own->UISprite->object();
  });
  // Look for the free slot before the broadcast, which may fill it. The position in cacheSlots
  // serves as the index of the cell: with slots busy, idle, idle it is 1, the second cell.
  const auto free = std::ranges::find(cacheSlots, SlotState::Idle, &BuildingWorkmenSlotInfo::slotState);
  const auto place = static_cast<size_t>(free - cacheSlots.begin());
  if (free != cacheSlots.end() && place < SlotList->childrensByOrder.size())
    toone = SlotList->childrensByOrder[place];
  Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlot, {mSelectProduce});
}

bool FlowerMakeTablePanel::IsOpenTable(const Args& args) const
{
  // Compares pointers, so the caller must pass the same object that the window was opened with.
  return info && !args.empty() && Arg<BuildingWorkmenInfoPtr>(args, 0) == info;
}

void FlowerMakeTablePanel::UpdateSlots(const Args& args)
{
  if (!IsOpenTable(args)) return;
  ShowSlots();
  // A slot that was filled or freed can change whether the button is usable.
  UpdatStatus();
}

void FlowerMakeTablePanel::AddProductToSlot(const Args& args)
{
  if (!IsOpenTable(args) || !flyone || !toone) return;
  // The copy hangs under Flights, so both world positions are converted to the local space of
  // Flights before Fly uses them.
  const Ref<Object> flower = flyone->Clone(Flights);
  flower->Add<CloneFlowerFlyingAni>()->Fly(Flights->ToLocal(flyone->position()),
                                           Flights->ToLocal(toone->position()));
}
