/*
 * Fills the window where the player picks one reward in each row and takes all picks with one
 * request. OnOpen keeps the guild and the member, and RefreshList builds the rows from them. A tap
 * on a cell writes the choice into the bonus object itself; RefreshBtnGetBonus and
 * OnBtnGetBonusClicked read it back from there, so the window holds no list of choices of its own.
 * Taking the rewards and asking for other offers both wait for the server: goods are added, and
 * gems are paid, only after the answer Success.
 */
#include "guild/bigorder/COCBigOrderGetBonusUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "config/data/Prices.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/PayTap.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Toggle.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(COCBigOrderGetBonusUI, UIBasePanel, m_LBBonusTip, m_Grid, m_GridTemplate, m_SVGrid, m_BtnRefresh,
        m_LBRefreshCost, m_BtnGetBonus, m_LBBtnGetBonus, OnBtnGetBonusClicked, OnBtnRefreshClicked)

using KelEngine::UI::UIModule;

namespace {

constexpr int offersInPreview = 3;  // question marks for the stage that the guild hasn't reached
constexpr int firstToggleGroup = 13;

EntityParam From(const Ref<EventListener>& button)
{
  return EntityParam().SpecifyPos(GameObjectExtends::GetScreenPosition(button->object()));
}

std::vector<Ref<Object>> Cells(const Ref<Object>& row, size_t count)
{
  return Utility::ResizeByTemplate(Utility::FindComponent<GridLayout>(row, "grid_rewards"),
                                   Utility::FindGameObject(row, "grid_rewards_template"),
                                   static_cast<int>(count));
}

// A score of 0 leaves the label empty. The row for the player's place uses this, as it has no
// score to show.
void ShowHeading(const Ref<Object>& row, const std::string& picture, int score)
{
  Utility::SetPicture(row, "sprite_icon", picture);
  Utility::SetText(row, "lb_score", score > 0 ? Utility::GetNumberString(score) : "");
}

// The next stage of the guild: nobody knows yet what it brings.
void ShowPreview(const Ref<Object>& row, int stage)
{
  // This bonus object has no offers. It only serves to work out the score of the stage and is gone
  // when the row is filled.
  COCBigOrderBaseBonusInfo next;
  next.Init(stage, {});
  ShowHeading(row, "CofC_icon_stage_6", next.score());
  for (const auto& cell : Cells(row, offersInPreview)) {
    // ShowOffers sets these same parts to the opposite, and both replace the click handler. So a
    // cell can change from a preview to real offers, or back, with nothing left over.
    Show(Utility::FindGameObject(cell, "unknown_item"), true);
    Show(Utility::FindGameObject(cell, "item"), false);
    cell->Get<Collider>()->SetEnabled(false);
    cell->Get<Toggle>()->SetValue(false);
    EventListener::Get(*cell)->onClick.clear();
  }
}

}  // namespace

void COCBigOrderGetBonusUI::Open(const OpenParam& param)
{
  // The parameters are copied into a shared pointer, which OnOpen gets back as argument 0. The
  // caller's own struct may go away after this call.
  UIModule::Instance()
      ->GetWindow(WindowName::COCBigOrderGetBonusUI)
      ->Open({std::make_shared<OpenParam>(param)});
}

void COCBigOrderGetBonusUI::InitPanel()
{
  UIBasePanel::InitPanel();
  // OnBtnRefreshClicked charges the same constant, so the label and the price agree.
  m_LBRefreshCost->SetText(std::to_string(Prices::otherRewards));
}

void COCBigOrderGetBonusUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // The other methods use both pointers without a null check, so missing data is replaced by empty
  // objects.
  m_COCInfo = param && param->cocInfo ? param->cocInfo : std::make_shared<COCInfo>();
  m_MemberInfo = param && param->memberInfo ? param->memberInfo : std::make_shared<COCMemberInfo>();
  if (param) Finally(param->closeCallback);
  m_LBBonusTip->SetText(TextOf("coc_txt_choosePresents", {int(AllBonuses().size())}));
  RefreshList();
}

COCBigOrderGetBonusUI::Bonuses COCBigOrderGetBonusUI::AllBonuses() const
{
  // Only pointers are copied, so a bonus in the result is the same object as in m_MemberInfo. The
  // order differs from the rows on the screen, where places come first; an index in this list is
  // not a row number.
  const auto& stages = m_MemberInfo->listBaseBonusInfo();
  const auto& places = m_MemberInfo->listExBonusInfo();
  Bonuses all(stages.begin(), stages.end());
  all.insert(all.end(), places.begin(), places.end());
  return all;
}

// The reward for the player's place comes first, then the stages that the guild has reached, then the next
// one.
void COCBigOrderGetBonusUI::RefreshList()
{
  const auto& places = m_MemberInfo->listExBonusInfo();
  const auto& stages = m_MemberInfo->listBaseBonusInfo();
  // With 3 stages reached, 4 are shown, the last as a preview. When the guild has reached the
  // highest stage, the limit cuts off the extra row and there is no preview.
  const auto shownStages =
      std::min(stages.size() + 1, static_cast<size_t>(COCMemberInfo::maxBaseBonusInfoCount()));
  const auto rows =
      Utility::ResizeByTemplate(m_Grid, m_GridTemplate, static_cast<int>(places.size() + shownStages));
  size_t next = 0;
  for (const auto& place : places) {
    const int rank = m_COCInfo->GetMemberBigOrderRank(AppData::USER_ID);
    ShowHeading(rows[next], "CofC_icon_num_" + std::to_string(rank), 0);
    ShowOffers(rows[next], static_cast<int>(next), place);
    next++;
  }
  for (size_t i = 0; i < shownStages; i++, next++) {
    // The index counts from 0 and stages count from 1: with 3 stages reached, index 3 is the
    // preview of stage 4.
    if (i == stages.size()) {
      ShowPreview(rows[next], static_cast<int>(i) + 1);
      continue;
    }
    constexpr size_t pictures = 5;
    // Pictures 1 to 5 repeat: index 4 gets picture 5 and index 5 gets picture 1 again. Picture 6
    // is kept for the preview.
    ShowHeading(rows[next], "CofC_icon_stage_" + std::to_string(i % pictures + 1), stages[i]->score());
    ShowOffers(rows[next], static_cast<int>(next), stages[i]);
  }
  RefreshBtnGetBonus();
  m_SVGrid->ResetPosition();
}

void COCBigOrderGetBonusUI::ShowOffers(const Ref<Object>& row, int place,
                                       const std::shared_ptr<COCBigOrderBonusInfo>& bonus)
{
  const auto& offers = bonus->listBonusConfig();
  const auto cells = Cells(row, offers.size());
  for (size_t i = 0; i < cells.size(); i++) {
    const Ref<Object>& cell = cells[i];
    const int choice = static_cast<int>(i);
    const EntityData reward(offers[i]->bonus, offers[i]->count);
    Show(Utility::FindGameObject(cell, "unknown_item"), false);
    Show(Utility::FindGameObject(cell, "item"), true);
    GameObjectExtends::RefreshItemIconUI(Utility::FindGameObject(cell, "item"), reward.itemDefId,
                                         reward.count);
    cell->Get<Collider>()->SetEnabled(true);
    const auto toggle = cell->Get<Toggle>();
    // `place` is the number of the row, so each row has a group of its own: 13 for the first, 14
    // for the second. With a shared group, a choice in one row would switch off that in another.
    toggle->group = firstToggleGroup + place;
    toggle->SetValue(choice == bonus->selectedBonusIdx());
    EventListener::Get(*cell)->onClick = Delegate<void(Object*)>(this, [=, this](Object*) {
      // The second tap of a double tap is ignored, because it would take back the choice that the
      // first one made.
      if (Ui::IsDoubleTap()) return;
      if (choice == bonus->selectedBonusIdx()) {
        bonus->UnselectBonus();
      } else {
        bonus->SelectBonus(choice);
      }
      RefreshBtnGetBonus();
    });
  }
}

// Rewards without any offers can't be chosen, so they aren't counted.
void COCBigOrderGetBonusUI::RefreshBtnGetBonus()
{
  int chosen = 0, total = 0;
  for (const auto& bonus : AllBonuses()) {
    // -1 means that nothing is chosen. With 4 bonuses, one of them without offers, and 2 choices
    // made, the button shows 2 of 3 and stays blocked with a hint.
    chosen += bonus->selectedBonusIdx() != -1;
    total += !bonus->listBonusConfig().empty();
  }
  m_LBBtnGetBonus->SetText(TextOf("coc_button_claimCount", {chosen, total}));
  GameObjectExtends::SetUsable(m_BtnGetBonus->object(), chosen < total ? "coc_hint_chooseAll" : "");
}

void COCBigOrderGetBonusUI::OnBtnGetBonusClicked()
{
  // Runs once for each list, because the server wants the ids of stages and places apart, while
  // the goods of both go into one list. The id sent is the indexId of the offer, not its position
  // in the row.
  const auto choose = [](const auto& bonuses, EntityList& rewards) {
    std::vector<int> chosen;
    for (const auto& bonus : bonuses) {
      if (!bonus->selectedBonus()) continue;
      chosen.push_back(bonus->selectedBonus()->indexId);
      rewards.push_back(*bonus->bonusEntityData());
    }
    return chosen;
  };
  EntityList rewards;
  const auto stages = choose(m_MemberInfo->listBaseBonusInfo(), rewards);
  const auto places = choose(m_MemberInfo->listExBonusInfo(), rewards);
  // This comes before the request, so nothing is sent while the depot can't do the whole list.
  if (DepotProxy::Instance()->CanDoEntityBehaviour(rewards) != DepotEntityBehaviourType::Success)
    return Tell::Dialog("common_hint_txt1");
  const auto answered = [=, this](COCNetStatus status) {
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    Take(rewards);
  };
  COCNetHelper::Instance()->SendCOCBigOrderReceivePointsRankingAward(
      stages, places, {TownStay::Now(), COCNetHelper::Callback<>(this, answered)});
}

// The guild's data may have been fetched again since the window was opened. Then there are two objects for
// the player.
void COCBigOrderGetBonusUI::Take(const EntityList& rewards)
{
  m_MemberInfo->AcceptRankingBonus();
  // If nothing was fetched meanwhile, this can be the same object as m_MemberInfo.
  // AcceptRankingBonus must therefore bear being called twice.
  if (const auto fresh = COCHelper::Instance()->myMemberInfo()) fresh->AcceptRankingBonus();
  // The goods start from the button's position on the screen, so it is read before the window
  // closes.
  EntityManager::Instance()->Do(rewards, From(m_BtnGetBonus).AddAnyWay());
  Close();
}

void COCBigOrderGetBonusUI::OnBtnRefreshClicked()
{
  const EntityData cost = EntityBehaviourUtil::GemPrice(Prices::otherRewards);
  // Here the price is only checked. It is paid in the answer below, so a refused request costs
  // nothing.
  if (!PayTap::CanPay(m_BtnRefresh->object(), cost)) return;
  const auto answered = [=, this](COCNetStatus status, const std::shared_ptr<COCMemberInfo>& fresh) {
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    EntityManager::Instance()->Do(cost, From(m_BtnRefresh));
    if (fresh) {
      // The member object is filled again instead of being replaced, so others who hold it see the
      // new offers too. It stays with the guild it had.
      m_MemberInfo->Init(fresh->cocMember(), m_MemberInfo->cocInfo());
      m_COCInfo->RefreshMember(fresh->cocMember());
    }
    // The click handlers hold the bonuses that they were built with, so the rows are built again
    // after the data has changed.
    RefreshList();
  };
  COCNetHelper::Instance()->SendCOCBigOrderRefreshReq(
      {TownStay::Now(), COCNetHelper::Callback<std::shared_ptr<COCMemberInfo>>(this, answered)});
}
