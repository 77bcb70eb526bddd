/*
 * Draws one cell from an item id. The item's row gives the picture and the name, GetState picks
 * locked, finished or open, and only an open cell goes on to ShowWish, which fills the bar from
 * the counts that GetWish fetches. Collection and handbook cells share this path; isCollector
 * decides whose records are asked and which window a tap opens. The id has to be set once through
 * the overload with a parameter before the other one can refresh the cell.
 */
#include "collection/CollectorItem.h"

#include <algorithm>

#include "collection/CollectorProxy.h"
#include "collection/HandbookProxy.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"

REFLECT(CollectorItem, Component, isCollector, nameTxt, sliderTxt, unlockTxt, itemIcon, itemFrameImg, itemBG,
        itemNameBG, needItemIcon, needItemFrameImg, needItemBG, sideGo, doneGo, lockGo, progressBarGo,
        needItemGo, progressBarSlider, OPTIONAL(redGo, newGo, readyGo), OnCollectorItemClick)

using KelEngine::UI::UIModule;

namespace {

struct Colours {
  Color ground, plate;
};

const Colours locked{Color::FromHex("#C8A27BFF"), Color::FromHex("#EBC175FF")},
    finished{Color::FromHex("#ECD04BFF"), Color::FromHex("#FFF04EFF")},
    open{Color::FromHex("#D3ECCFFF"), Color::FromHex("#DEF5CFFF")};

}  // namespace

void CollectorItem::UpdateCollectorItemUI(int itemDefID_)
{
  object()->name = std::to_string(itemDefID_);
  itemDefID = itemDefID_;
  UpdateCollectorItemUI();
}

void CollectorItem::UpdateCollectorItemUI()
{
  itemDefConfig = ConfigManager::Find(&Module_item_defConfig::itemDefId, itemDefID);
  // An id without a row leaves the cell as it was, and the null pointer then makes taps do
  // nothing.
  if (!itemDefConfig) return;
  itemIcon->spriteName = ID::IIcon(itemDefID);
  itemIcon->MakePixelPerfect();
  nameTxt->SetText(TextOf(itemDefConfig->name));
  ShowState(GetState());
  Show(newGo, !isCollector && HandbookProxy::Instance()->IsNew(itemDefID));
}

CollectorItem::Wish CollectorItem::GetWish() const
{
  const auto* holder = CollectorProxy::Instance();
  if (!isCollector) {
    // The steps are running totals, so the last one is the goal: with steps 5, 10 and 20 the bar
    // runs to 20, not to 35.
    const auto& steps = itemDefConfig->handbookSubmits;
    return {itemDefID, false, steps.empty() ? 0 : steps.back(), holder->GetHandBookProgressCount(itemDefID)};
  }
  const auto* request = CollectorProxy::RequestOf(itemDefID);
  if (!request) return {itemDefID};
  return {EntityBehaviourUtil::ItemDefId(request->entityId), CollectorProxy::IsForPieces(*request),
          request->count, holder->CountFor(*request, itemDefID)};
}

CollectorItem::State CollectorItem::GetState() const
{
  const auto* holder = CollectorProxy::Instance();
  // The level comes first, so a thing above the player's level shows as locked even if its record
  // is finished.
  if (UserDataManager::Instance()->UserLevel() < itemDefConfig->unlockLv) return State::Locked;
  const bool isFinished =
      isCollector ? holder->IsCollected(itemDefID) : holder->IsHandBookCollected(itemDefID);
  return isFinished ? State::Finished : State::Open;
}

void CollectorItem::ShowState(State state)
{
  const bool isLocked = state == State::Locked, isOpen = state == State::Open;
  needItemGo->SetActive(isOpen);
  progressBarGo->SetActive(isOpen);
  sideGo->SetActive(state == State::Finished);
  doneGo->SetActive(state == State::Finished);
  lockGo->SetActive(isLocked);
  unlockTxt->object()->SetActive(isLocked);
  unlockTxt->SetText(TextOf("extensions_unlockLevel", {itemDefConfig->unlockLv}));
  itemFrameImg->spriteName = isLocked ? "collect_Frame_5" : "collect_Frame_4";
  itemIcon->color.a = isLocked ? 0.6f : 1;
  // A finished thing has no progress bar, so its picture can be larger.
  const float size = state == State::Finished ? 1.1f : 0.85f;
  itemIcon->object()->localScale = {size, size, 1};
  itemIcon->object()->localPosition.y = state == State::Finished ? -14 : 0;
  const Colours& colours = isLocked ? locked : isOpen ? open : finished;
  itemBG->color = colours.ground;
  itemNameBG->color = colours.plate;
  // Cleared for every state, because ShowWish, which may turn it on again, runs only for an open
  // cell.
  Show(redGo, false);
  if (isOpen) ShowWish(GetWish());
}

void CollectorItem::ShowWish(const Wish& wish)
{
  // This also holds for 0 of 0, which would otherwise divide by zero below. With 3 of 4 the bar
  // stands at 0.75; with 6 of 4 it is full and the text reads 4/4.
  const bool isFull = wish.owned >= wish.count;
  progressBarSlider->SetValue(isFull ? 1 : static_cast<float>(wish.owned) / wish.count);
  sliderTxt->SetText(std::to_string(std::min(wish.owned, wish.count)) + "/" + std::to_string(wish.count));
  sideGo->SetActive(isFull);
  needItemIcon->spriteName = ID::IIcon(wish.thing);
  needItemFrameImg->spriteName = wish.isForPieces ? "collect_Frame_6" : "collect_Frame_7";
  needItemBG->color = open.ground;
  Show(redGo, isCollector && isFull);
  // Only the rest has to be in stock: with 3 of 10 handed in, 7 are enough.
  const bool isInStock = ItemProxy::Instance()->GetItemCount(wish.thing) >= wish.count - wish.owned;
  Show(readyGo, !isFull && !wish.isForPieces && isInStock);
}

void CollectorItem::OnCollectorItemClick()
{
  if (!itemDefConfig) return;
  if (GetState() == State::Locked) return Tell::Message(unlockTxt->text());
  // The collection's detail window reads its thing from here in OnOpen, so this has to be set
  // before the window opens.
  CollectorProxy::Instance()->currentItemID = itemDefID;
  UIModule::Instance()
      ->GetWindow(isCollector ? WindowName::CollectorItemDetailPanel : WindowName::HandbookItemDetailPanel)
      ->Open({});
}
