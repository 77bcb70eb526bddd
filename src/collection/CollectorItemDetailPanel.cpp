/*
 * Lets the player hand in items for one thing and then claim its reward. OnOpen takes the thing
 * from CollectorProxy and keeps what it asks for; UpdateUI redraws the window from the current
 * counts, also whenever CollectorEvent::UpdateItem is broadcast. The submit button leads to the
 * picker and Submit while something is missing, and to Claim once nothing is. Both send a request
 * first, and the local counts change only in the success handlers.
 */
#include "collection/CollectorItemDetailPanel.h"

#include <algorithm>

#include "collection/CollectorEvent.h"
#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GainCells.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(CollectorItemDetailPanel, UIBasePanel, nameTxt, progressBarTxt, submitBtnTxt, doneTxt, icon, iconImg,
        itemBG, submitBtn, doneGo, ingGo, sideGo, needItemFrameGO, needItemBGGO, progressBarSlider,
        infoTransList, scrollView, intro, source, rewards, submitDialogGo, buildBtn, price, OnSubmitBtnClick,
        OnBuildBtnClick)

using KelEngine::UI::UIModule;

void CollectorItemDetailPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  On(CollectorEvent::UpdateItem, &CollectorItemDetailPanel::UpdateUI);
}

void CollectorItemDetailPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const int itemId = CollectorProxy::Instance()->currentItemID;
  const auto* request = CollectorProxy::RequestOf(itemId);
  // A thing without a request isn't looked up at all, so the one null check below covers both an
  // unknown thing and one that can't be collected.
  idConfig = request ? ConfigManager::Find(&Module_item_defConfig::itemDefId, itemId) : nullptr;
  if (!idConfig) return Close();
  entityID = request->entityId;
  collectItemID = EntityBehaviourUtil::ItemDefId(entityID);
  needCount = request->count;
  isDebris = CollectorProxy::IsForPieces(*request);
  UpdateUI();
}

void CollectorItemDetailPanel::UpdateUI()
{
  icon->spriteName = ID::IIcon(idConfig->itemDefId);
  icon->MakePixelPerfect();
  icon->object()->localScale = {0.85f, 0.85f, 1};
  nameTxt->SetText(TextOf(idConfig->name));
  const bool isFinished = CollectorProxy::Instance()->IsCollected(idConfig->itemDefId);
  doneGo->SetActive(isFinished);
  sideGo->SetActive(isFinished);
  ingGo->SetActive(!isFinished);
  itemBG->color = Color::FromHex(isFinished ? "#ECD04BFF" : "#D3ECCFFF");
  // The picker was opened with the number missing at that time, so it is closed on each redraw and
  // gets the new number at the next tap.
  submitDialogGo->Close();
  if (!isFinished) UpdateCollectGo();
  intro->Set("collect_item_intro", idConfig->description);
  ShowPrice(isFinished);
  // The layout comes after the texts and the price, which may just have appeared or gone.
  infoTransList->Reposition();
  scrollView->ResetPosition();
}

// Whether the player gets one of these things for collecting it.
bool CollectorItemDetailPanel::IsReward() const
{
  return std::ranges::any_of(idConfig->collectionRewards, [this](const auto& reward) {
    return EntityBehaviourUtil::ItemDefId(reward.entityId) == idConfig->itemDefId;
  });
}

// Some things aren't given to the player: after collecting them the player may buy them.
void CollectorItemDetailPanel::ShowPrice(bool isFinished)
{
  const int id = idConfig->itemDefId;
  const auto* offer = ConfigManager::Find(&Module_item_storeConfig::itemDefId, id);
  const bool isOwned = ItemProxy::Instance()->GetItemCount(id) > 0;
  // Before the thing is finished, a price shows only if the thing isn't among its own rewards.
  // Afterwards the rewards no longer matter, so a finished thing that ItemProxy counts as 0 can be
  // bought.
  const bool isSold = offer && !isOwned && (isFinished || !IsReward());
  price->SetActive(isSold);
  if (isSold) {
    const EntityData cost(offer->moneyType, Module_item_storeConfigX::GetRealTimePrice(offer));
    GameObjectExtends::RefreshItemIconUI(price, cost.itemDefId, cost.count);
  }
  const std::string how = TextOf(idConfig->source);
  source->Set("collect_item_source", isSold && !isFinished ? TextOf("collect_txt_thenBuy", {how}) : how);
  buildBtn->SetActive(offer != nullptr);
  // For a finished thing, an offer without a sale can only mean that the player has one, hence the
  // second text. The third is for things that the shop doesn't offer.
  doneTxt->SetText(TextOf(isSold ? "collect_txt_sold" : offer ? "collect_txt_owned" : "collect_txt_yours"));
}

int CollectorItemDetailPanel::progressCount() const
{
  const auto* const holder = CollectorProxy::Instance();
  if (!idConfig) return 0;
  // Pieces are looked up by the piece itself, so things that ask for the same piece see the same
  // count. Items are counted by what was handed in for this one thing.
  return isDebris ? holder->GetDebrisCount(entityID) : holder->GetCollectorProgressCount(idConfig->itemDefId);
}

int CollectorItemDetailPanel::MissingCount() const
{
  // There can be more pieces than needed. With 12 of 10 nothing is missing, and UpdateCollectGo
  // shows 10/10 instead of 12/10.
  return std::max(needCount - progressCount(), 0);
}

void CollectorItemDetailPanel::UpdateCollectGo()
{
  const int missing = MissingCount(), owned = needCount - missing;
  needItemFrameGO->SetActive(isDebris);
  needItemBGGO->SetActive(!isDebris);
  iconImg->spriteName = ID::IIcon(collectItemID);
  iconImg->object()->parent()->name = std::to_string(collectItemID);
  UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, iconImg->object(), collectItemID);
  // With 4 of 10, 6 are missing and the bar stands at 0.4.
  progressBarSlider->SetValue(missing > 0 ? static_cast<float>(owned) / needCount : 1);
  progressBarTxt->SetText(std::to_string(owned) + "/" + std::to_string(needCount));
  const auto gains = GainCells::Of(idConfig->collectionRewards);
  GainCells::Show(rewards, &gains);
  submitBtnTxt->SetText(TextOf(isDebris || missing == 0 ? "common_claim_button" : "collect_button_submit"));
  GameObjectExtends::SetUsable(submitBtn, WhyNoHandIn());
}

std::string CollectorItemDetailPanel::WhyNoHandIn() const
{
  // An empty text means that nothing stands in the way. One item in stock is enough, as a part can
  // be handed in; pieces give a reason until all of them are there.
  if (MissingCount() == 0 || (!isDebris && ItemProxy::Instance()->GetItemCount(collectItemID) > 0)) return "";
  const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, collectItemID);
  return TextOf("collect_hint_missing", {ID::ItemName(collectItemID), row ? TextOf(row->source) : ""});
}

void CollectorItemDetailPanel::OnBuildBtnClick()
{
  if (idConfig) JumpCenter::Instance()->GoToBuildShop(idConfig->itemDefId);
}

// The first tap opens the picker, the second hands in.
void CollectorItemDetailPanel::OnSubmitBtnClick()
{
  if (!idConfig) return;
  if (MissingCount() == 0) return Claim();
  // Pieces count as soon as they are found, so there is nothing to hand in before the claim.
  if (isDebris) return;
  if (!submitDialogGo->isOpen()) return submitDialogGo->Open(collectItemID, MissingCount());
  if (submitDialogGo->count() < 1) return Tell::Message("collect_hint_none");
  const int count = submitDialogGo->count();
  if (EntityBehaviourUtil::KeepsSeeds({{EntityBehaviourType::Consume, collectItemID, count}})) Submit(count);
}

void CollectorItemDetailPanel::Submit(int count)
{
  // The window may show another thing by the time the answer comes, so the id and the count travel
  // with the callback instead of being read from idConfig there.
  const int itemId = idConfig->itemDefId;
  GameObjectExtends::SendBtnReqeust(submitBtn, APINameConst::CollectionSubmit,
                                    {AppData::USER_ID, itemId, collectItemID, count, ServerTime::Now()})
      ->SetImmediate(true)
      .Do({TownStay::Now(), ServiceSuccess(this, [this, itemId, count] { OnSubmitSuccess(itemId, count); })},
          {this, &CollectorItemDetailPanel::OnSubmitFail});
}

void CollectorItemDetailPanel::OnSubmitSuccess(int itemId, int count)
{
  // Looked up again by the id that was sent, since entityID and collectItemID may belong to
  // another thing by now.
  const auto* asked = CollectorProxy::RequestOf(itemId);
  if (!asked) return;
  CollectorProxy::Instance()->UpdateCollectorProgress(itemId, asked->entityId, count, false);
  const int wanted = EntityBehaviourUtil::ItemDefId(asked->entityId);
  EntityManager::Instance()->Do({EntityBehaviourType::Consume, wanted, count}, EntityParam().ConsumeAnyWay());
  // Comes after both changes, because the listeners, UpdateUI here and the cells of
  // CollectorPanel, read the new counts when they redraw.
  Messenger::Broadcast(CollectorEvent::UpdateItem);
}

void CollectorItemDetailPanel::OnSubmitFail(int, const std::string& msg)
{
  Tell::Message("submit fail， {0}", {msg});
}

void CollectorItemDetailPanel::Claim()
{
  const auto gains = GainCells::Of(idConfig->collectionRewards);
  // If EntityManager turns the rewards down, no request is sent and the thing stays open for a
  // later claim.
  if (!EntityManager::Instance()->Checks(GainCells::Of(&gains))) return;
  const int itemId = idConfig->itemDefId;
  GameObjectExtends::SendBtnReqeust(submitBtn, APINameConst::CollectionFinishCollection,
                                    {AppData::USER_ID, itemId, ServerTime::Now()})
      ->SetImmediate(true)
      .Do({TownStay::Now(), ServiceSuccess(this, [this, itemId] { OnFinishSuccess(itemId); })},
          {this, &CollectorItemDetailPanel::OnFinishFail});
}

void CollectorItemDetailPanel::OnFinishSuccess(int itemId)
{
  auto* const holder = CollectorProxy::Instance();
  const auto* asked = CollectorProxy::RequestOf(itemId);
  if (!asked) return;
  const bool isForPieces = CollectorProxy::IsForPieces(*asked);
  // Pieces leave the stock only at the claim, and the same number is then written as the progress
  // of the thing. With 12 pieces for a request of 10, 2 remain and the progress becomes 10. Items
  // were already added by each Submit, so for them 0 is passed below and only the done mark
  // changes.
  if (isForPieces) holder->UpdateDebris(asked->entityId, -asked->count);
  holder->UpdateCollectorProgress(itemId, asked->entityId, isForPieces ? asked->count : 0, true);
  UpdateUI();
  holder->currentItemID = itemId;  // the player may have looked at another one meanwhile
  // The rewards aren't added to the player's goods here; the flag marks them as still due. It is
  // dropped when the proxy is cleared, as fresh data from the server contains them.
  holder->isRewardDue = true;
  UIModule::Instance()->GetWindow(WindowName::CollectorSuccessPanel)->Open({});
}

void CollectorItemDetailPanel::OnFinishFail(int, const std::string& msg)
{
  Tell::Message("finish fail， {0}", {msg});
}
