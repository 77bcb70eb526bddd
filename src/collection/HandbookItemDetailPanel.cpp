/*
 * Shows the handbook page of one flower and takes in flowers until the last number in
 * handbookSubmits is reached. OnOpen picks the flower from CollectorProxy's currentItemID, and
 * Refresh redraws everything from the counts in the proxies. A submit goes from OnSubmitBtnClick
 * through Submit to the server; OnSubmitSuccess then raises the progress, consumes the flowers,
 * pays the reward if the page is complete, broadcasts and refreshes.
 */
#include "collection/HandbookItemDetailPanel.h"

#include <algorithm>

#include "collection/CollectorEvent.h"
#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Json.h"
#include "platform/base/Reflection.h"
#include "render/TPSpritesManager.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GainCells.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(HandbookItemDetailPanel, UIBasePanel, nameTxt, descTxt, progressBarTxt, nameBGSprite, icon, iconImg,
        stateGo1, stateGo2, doneGo, ingGo, sideGo, submitBtn, infoRows, infoTransList, scrollView,
        progressBarSlider, rewards, submitDialogGo, subDoneGoList, OnSubmitBtnClick)

namespace {

// The reward for completing the page is the last entry of the list.
Vo::IntMap RewardOf(const Module_item_defConfig& flower)
{
  Vo::IntMap reward;
  const auto stages = Json::Parse(flower.handbookReward);
  // back() below needs at least one entry, so a missing or empty list ends here with an empty
  // reward.
  if (!stages || stages->size() == 0) return reward;
  for (const auto& [entityId, count] : stages->list().back().members())
    reward[entityId] = static_cast<int>(count.whole());
  return reward;
}

}  // namespace

void HandbookItemDetailPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  collectItemID = CollectorProxy::Instance()->currentItemID;
  itemDefConfig = ConfigManager::Find(&Module_item_defConfig::itemDefId, collectItemID);
  // Both this method and OnSubmitSuccess call back() on handbookSubmits, so a flower without any
  // numbers must not get past this point.
  if (!itemDefConfig || itemDefConfig->handbookSubmits.empty()) return Close();
  totalCount = itemDefConfig->handbookSubmits.back();
  Refresh();
}

int HandbookItemDetailPanel::progressCount() const
{
  return CollectorProxy::Instance()->GetHandBookProgressCount(collectItemID);
}

int HandbookItemDetailPanel::ownCount() const
{
  return ItemProxy::Instance()->GetItemCount(collectItemID);
}

int HandbookItemDetailPanel::MissingCount() const
{
  // Progress beyond the total also counts as complete: with a total of 20, both 20 and 23 leave 0
  // missing.
  return std::max(totalCount - progressCount(), 0);
}

void HandbookItemDetailPanel::Refresh()
{
  const bool isRecorded = MissingCount() == 0;
  for (const auto& part : {doneGo, stateGo2, sideGo}) part->SetActive(isRecorded);
  for (const auto& part : {ingGo, stateGo1}) part->SetActive(!isRecorded);
  nameBGSprite->spriteName = isRecorded ? "pokedex_bg_2" : "pokedex_bg_3";
  // The picker was opened for an older missing count. Closing it makes the next tap on the button
  // open it again with the current one instead of handing in.
  submitDialogGo->Close();
  ShowWords();
  ShowStages();
  // ShowProgress divides by totalCount. A total of 0 leaves nothing missing and so counts as
  // recorded, which keeps it out of that division.
  if (!isRecorded) ShowProgress();
}

void HandbookItemDetailPanel::ShowWords()
{
  icon->spriteName = ID::IIcon(itemDefConfig->itemDefId);
  icon->MakePixelPerfect();
  icon->object()->localScale = {1.2f, 1.2f, 1};
  nameTxt->SetText(TextOf(itemDefConfig->name));
  static const char* const titles[] = {"name_flower_title_a", "name_flower_title_c", "name_flower_title_e",
                                       "name_flower_title_l", "name_flower_title_s"};
  const auto& texts = itemDefConfig->handbookDatas;  // the first text is the description
  descTxt->SetText(texts.empty() ? "" : TextOf(texts.front()));
  for (size_t i = 0; i < infoRows.size(); i++) {
    const size_t place = i + 1;
    // Row 0 takes title and text 1, because text 0 is already in descTxt. With three texts, rows 0
    // and 1 are shown and the others hidden; the five titles allow four rows at most.
    const bool isTold = place < texts.size() && place < std::size(titles);
    infoRows[i]->object()->SetActive(isTold);
    if (isTold) infoRows[i]->Set(titles[place], texts[place]);
  }
  infoTransList->Reposition();
  scrollView->ResetPosition();
}

// Shows the three stages of growth side by side.
void HandbookItemDetailPanel::ShowStages()
{
  const int flower = itemDefConfig->itemDefId, kind = ID::ItemSubType(flower);
  for (const auto& ground : subDoneGoList) {
    const bool isIts = ground->name == std::to_string(kind);
    ground->SetActive(isIts);
    for (int stage = 0; isIts && stage < 3; stage++) {
      // The children are numbered from 1 and the stages from 0, so stage 0 goes into Sprite1. A
      // background that lacks one of them just skips that stage.
      const auto part = ground->Find("Sprite" + std::to_string(stage + 1));
      const auto sprite = part ? part->Get<Sprite>() : Ref<Sprite>();
      if (!sprite) continue;
      sprite->image = TPSpritesManager::Instance()->GetSprite(ID::AnimName(flower, stage));
      sprite->MakePixelPerfect();
    }
  }
}

void HandbookItemDetailPanel::ShowProgress()
{
  // This is the progress capped at the total. With 7 of 20 handed in, 13 are missing, the label
  // reads 7/20 and the bar stands at 0.35.
  const int flower = itemDefConfig->itemDefId, handedIn = totalCount - MissingCount();
  progressBarTxt->SetText(std::to_string(handedIn) + "/" + std::to_string(totalCount));
  progressBarSlider->SetValue(static_cast<float>(handedIn) / totalCount);
  iconImg->spriteName = ID::IIcon(flower);
  iconImg->object()->parent()->name = std::to_string(flower);
  UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, iconImg->object(), flower);
  const auto reward = RewardOf(*itemDefConfig);
  GainCells::Show(rewards, &reward);
  // One flower is enough to enable the button, although the picker then proposes 0 and the player
  // has to raise the count first.
  const bool hasSome = ownCount() > 0;
  GameObjectExtends::SetUsable(
      submitBtn,
      hasSome ? "" : TextOf("collect_hint_missing", {ID::ItemName(flower), TextOf(itemDefConfig->source)}));
}

// The first tap opens the picker, the second hands in.
void HandbookItemDetailPanel::OnSubmitBtnClick()
{
  if (!itemDefConfig || MissingCount() == 0) return;
  if (!submitDialogGo->isOpen()) return submitDialogGo->Open(itemDefConfig->itemDefId, MissingCount());
  if (submitDialogGo->count() < 1) return Tell::Message("collect_hint_none");
  const int count = submitDialogGo->count();
  // If this check says no, nothing is sent and the picker stays open with its count.
  if (EntityBehaviourUtil::KeepsSeeds({{EntityBehaviourType::Consume, itemDefConfig->itemDefId, count}}))
    Submit(count);
}

void HandbookItemDetailPanel::Submit(int count)
{
  const int flower = itemDefConfig->itemDefId;
  // The callback holds copies of the flower and the count, so the reply is booked for what was
  // sent and not for what the members hold by then.
  GameObjectExtends::SendBtnReqeust(submitBtn, APINameConst::CollectionSubmitHandbook,
                                    {AppData::USER_ID, flower, count, ServerTime::Now()})
      ->SetImmediate(true)
      .Do({TownStay::Now(), ServiceSuccess(this, [this, flower, count] { OnSubmitSuccess(flower, count); })},
          [](int, const std::string& message) { Tell::Message("submit fail， {0}", {message}); });
}

void HandbookItemDetailPanel::OnSubmitSuccess(int flower, int count)
{
  const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, flower);
  if (!row) return;
  auto* const holder = CollectorProxy::Instance();
  // The progress has to rise before the check below, which reads it back from the proxy. With a
  // last number of 20, handing in 2 at 18 reaches 20 and pays the reward.
  holder->UpdateHandBookProgress(flower, "0", count);
  EntityManager::Instance()->Do({EntityBehaviourType::Consume, flower, count}, EntityParam().ConsumeAnyWay());
  if (holder->GetHandBookProgressCount(flower) >= row->handbookSubmits.back()) {
    const auto reward = RewardOf(*row);
    GainCells::Give(rewards, &reward);
  }
  // HandbookPanel reacts to this by looking for finished series and redrawing its papers, so the
  // new progress must be stored by now.
  Messenger::Broadcast(CollectorEvent::UpdateItem);
  Refresh();
}
