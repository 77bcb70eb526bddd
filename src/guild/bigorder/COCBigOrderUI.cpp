/*
 * Shows the guild's big order and lets the player hand in items for it. Data arrives through
 * Open's parameter, a fetch or the RefreshBigOrder event, and is kept as the guild, the order and
 * the player's own member entry, which the drawing methods read. A click on a row leads from
 * ChooseCount through the count dialog to Submit. Once the server accepts, the items are consumed,
 * Count adds the points to the shared guild data, and ShowSubmitted redraws from it. The window
 * leaves when the order's phase or time is over.
 */
#include "guild/bigorder/COCBigOrderUI.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/bigorder/COCBigOrderMemberLeaderboardUI.h"
#include "guild/bigorder/COCBigOrderPersonalScoreRewardsUI.h"
#include "guild/bigorder/COCBigOrderRequestInfo.h"
#include "guild/members/COCEvent.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCNetHelper.h"
#include "guild/members/COCUtility.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemProxy.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/dialogs/SelectItemCountUI.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(COCBigOrderUI, UIBasePanel, m_LBTitle, m_LBBigOrderDesc, m_LBBigOrderGetExpTip, m_LBBigOrderGetExp,
        m_LBBigOrderLeftTime, m_BtnHelpTip, m_BtnMemberLeaderboard, m_BtnMyRewards, m_ProgressUI,
        m_SVCondition, m_GridCondition, m_GridConditionTemplate, m_LBMyScoreTip, m_LBMyScore, m_GORewardsDot)

using KelEngine::UI::UIModule;

namespace {

// Counts what the server has accepted, as the server did. Returns whether the order is complete. The guild's
// data may have been fetched again since the player chose the number, so the request and the member are
// looked up.
bool Count(COCInfo& guild, int requestId, int count)
{
  const auto& requests = guild.bigOrderConditionList();
  const auto found = std::ranges::find(requests, requestId, &COCBigOrderRequestInfo::conditionIndexId);
  const auto member = guild.GetCOCMemberInfo(AppData::USER_ID);
  // Checked before the first change, so when the request or the member is gone, nothing is counted
  // at all.
  if (found == requests.end() || !member) return false;
  // With 2 left at 5 points each and 20 extra points, handing in both gives the member 10 points
  // and the guild 10 + 20 = 30. If no other request is open, the guild also gets the points and
  // experience for the whole order.
  const int score = (*found)->GetScoreBySubmit(count);
  member->AddBigOrderPoints(score);
  guild.AddBigOrderScore(score);
  (*found)->Submit(count);
  // Read after Submit has lowered the number, so the extra points come with the hand-in that
  // brings it to 0.
  if ((*found)->leftCount() > 0) return false;
  guild.AddBigOrderScore((*found)->bigOrderScore());
  if (guild.leftNoCompleteConditionCount() > 0) return false;
  guild.AddBigOrderScore(guild.bigOrderScoreRewards());
  guild.AddExp(guild.cocExpRewardsByBigOrder());
  return true;
}

// Whether a reward for the member's own points is waiting.
bool HasReward(const COCMemberInfo& member)
{
  // The limit itself is enough: 100 points earn a bonus whose limit is 100.
  return std::ranges::any_of(member.listPersonalBonusInfo(), [&](const auto& bonus) {
    return !bonus->hasGot() && member.bigOrderPoints() >= bonus->scoreLimit();
  });
}

}  // namespace

void COCBigOrderUI::Open(const OpenParam& param)
{
  // OnOpen reads the argument back as a shared_ptr to OpenParam, so it has to be packed as exactly
  // that type.
  UIModule::Instance()->GetWindow(WindowName::COCBigOrderUI)->Open({std::make_shared<OpenParam>(param)});
}

void COCBigOrderUI::InitPanel()
{
  UIBasePanel::InitPanel();
  On(COCEvent::RefreshBigOrder, &COCBigOrderUI::OnRefreshBigOrder);
  m_BtnHelpTip->onClick = [](Object*) { COCUtility::ShowHelp("guild_bigorder"); };
  m_BtnMemberLeaderboard->onClick = {this, [this](Object*) { OpenLeaderboard(); }};
  m_BtnMyRewards->onClick = {this, [this](Object*) { OpenMyRewards(); }};
}

void COCBigOrderUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Drops the data of an earlier opening. Until Show stores an order, Update returns at once and
  // shows no old countdown.
  m_COCInfo = nullptr;
  m_BigOrderInfo = nullptr;
  m_MyMemberInfo = nullptr;
  m_LBMyScoreTip->SetText(TextOf("coc_txt_myorderScore"));
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  // Known data is drawn at once. Unless it is marked as fresh, Fetch then asks the server, and
  // Show runs again with the answer.
  if (param && param->bigOrder && param->guild) Show(param->bigOrder, param->guild);
  if (!param || !param->isFresh) Fetch();
}

void COCBigOrderUI::OnCalcDepth(int baseDepth)
{
  // The list lies one step above the road, so it is drawn over it where the two overlap.
  m_ProgressUI->SetDepth(baseDepth + 1);
  if (const auto view = m_SVCondition->panel()) view->depth = baseDepth + 2;
}

void COCBigOrderUI::onClose()
{
  // These windows were opened for this order and this member, so they go together with it.
  SelectItemCountUI::Close();
  COCBigOrderPersonalScoreRewardsUI::Close();
  COCBigOrderMemberLeaderboardUI::Close();
  UIBasePanel::onClose();
}

void COCBigOrderUI::Fetch()
{
  const auto received = [this](const BigOrder& bigOrder, const Guild& guild) { Show(bigOrder, guild); };
  COCHelper::Automatic()->GetBigOrderInfo({this, received}, true);
}

void COCBigOrderUI::Show(const BigOrder& bigOrder, const Guild& guild)
{
  // The answer to Fetch can come after the window was hidden. Then the stored data stays as it is.
  if (!object()->activeInScene()) return;
  m_COCInfo = guild;
  m_BigOrderInfo = bigOrder;
  m_MyMemberInfo = guild ? guild->GetCOCMemberInfo(AppData::USER_ID) : nullptr;
  // Everything below reads the guild without asking again whether there is one, so this check has
  // to stay ahead of the drawing.
  if (!guild || !bigOrder || bigOrder->bigOrderPhase() != COCBigOrderPhase::BigOrder) return Leave();
  std::vector<int> milestores;
  for (const auto& row : ConfigManager::FindTable<Vd_coc_order_bonus_baseConfig>())
    milestores.push_back(row.scoreTotal);
  // Fetched data is shown as it stands: a drive that is still running is stopped, and the truck is
  // put at the guild's score without animation. ShowSubmitted is the path that lets it drive.
  m_ProgressUI->StopProgressAnim();
  m_ProgressUI->SetMilestores(milestores);
  m_ProgressUI->SetProgress(static_cast<float>(guild->bigOrderScore()), false);
  __RefreshTitle();
  RefreshConditions(true);
  RefreshMyScore();
}

// The guild has a new order.
void COCBigOrderUI::OnRefreshBigOrder(const Args& args)
{
  m_BigOrderInfo = Arg<BigOrder>(args, 0);
  m_COCInfo = Arg<Guild>(args, 1);
  if (!m_COCInfo) return Leave();
  __RefreshTitle();
  RefreshConditions(true);
  // The member entry still belongs to the earlier guild data; ShowSubmitted looks it up again. It
  // accepts only the guild in m_COCInfo, which is why that was replaced first.
  ShowSubmitted(m_COCInfo);
}

void COCBigOrderUI::Update()
{
  if (!m_BigOrderInfo) return;
  const int left = m_BigOrderInfo->bigOrderPhaseLeftTime();
  // The last second is still shown as 0; the window leaves when the time is below that.
  if (left < 0) return Leave();
  m_LBBigOrderLeftTime->SetText(TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple));
  // Worked out again in each frame, so the dot follows new points and collected rewards without an
  // event for either.
  m_GORewardsDot->SetActive(m_MyMemberInfo && HasReward(*m_MyMemberInfo));
}

// What the window shows

void COCBigOrderUI::__RefreshTitle()
{
  m_LBTitle->SetText(TextOf("coc_order"));
  m_LBBigOrderDesc->SetText(m_COCInfo->bigOrderTitle());
  m_LBBigOrderGetExpTip->SetText(TextOf("common_label", {TextOf("common_rewards_txt")}));
  m_LBBigOrderGetExp->SetText(std::to_string(m_COCInfo->cocExpRewardsByBigOrder()));
}

void COCBigOrderUI::RefreshMyScore()
{
  if (m_MyMemberInfo) m_LBMyScore->SetText(std::to_string(m_MyMemberInfo->bigOrderPoints()));
}

void COCBigOrderUI::RefreshConditions(bool resetPosition)
{
  const auto& requests = m_COCInfo->bigOrderConditionList();
  const auto rows =
      Utility::ResizeByTemplate(m_GridCondition, m_GridConditionTemplate, static_cast<int>(requests.size()));
  // Rows and requests are matched by their place in the list, so the list must keep its order
  // while the rows are filled.
  for (size_t i = 0; i < rows.size(); i++) RefreshCondition(rows[i], requests[i]);
  // New data starts at the top of the list. After a hand-in the player stays at the row that was
  // used.
  if (resetPosition) m_SVCondition->ResetPosition();
}

void COCBigOrderUI::RefreshCondition(const Ref<Object>& row, const Request& request)
{
  // With 20 in total and 5 left, the row shows "15/20" and the submit part. With 0 left, the text
  // is empty and complete_root takes its place.
  const bool isComplete = request->leftCount() < 1;
  const int total = request->totalCount();
  Utility::FindGameObject(row, "complete_root")->SetActive(isComplete);
  Utility::FindGameObject(row, "submit")->SetActive(!isComplete);
  const std::string progress = std::to_string(total - request->leftCount()) + "/" + std::to_string(total);
  Utility::SetText(row, "lb_progress", isComplete ? "" : progress);
  Utility::SetText(row, "lb_submit", TextOf("Common_Btn_Submit"));
  const auto item = Utility::FindGameObject(row, "item");
  GameObjectExtends::RefreshItemIconUI(item, request->itemDefId(), total, -1, "x{0}");
  UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, Utility::FindGameObject(item, "item_icon"),
                                      request->itemDefId());
  GameObjectExtends::RefreshItemCount(Utility::FindGameObject(row, "rewards_item"),
                                      request->bigOrderTotalScore());
  const auto button = Utility::FindGameObject(row, "btn_submit");
  // The number isn't chosen yet, so the colour is worked out for handing in a single item.
  MaterialRows::SetColor(*button, {{EntityBehaviourType::Consume, request->itemDefId(), 1}});
  // Set again at each refresh, so a row that now stands for another request doesn't hand in for
  // the earlier one.
  EventListener::Get(*button)->onClick = {this, [=, this](Object*) { ChooseCount(row, request); }};
}

// Handing in

void COCBigOrderUI::ChooseCount(const Ref<Object>& row, const Request& request)
{
  const ItemInfoPtr item = ItemProxy::Automatic()->GetItemInfo(request->itemDefId());
  // Together with the check for an empty stock below, this keeps the dialog's largest number at 1
  // or more, which its smallest number of 1 needs.
  if (!item || request->leftCount() < 1) return;
  // The player has none: show where to get them.
  if (item->itemCount() < 1)
    return UITipHelper::Instance()->ShowItemTip(UITipHelper::TipType::Go,
                                                Utility::FindGameObject(row, "item_icon"), item->itemDefId);
  // Submit is passed on as a callback, so nothing is sent before the helper for consuming items
  // has called it.
  const auto chosen = [=, this](int, int count) {
    const Delegate<void()> submit(this, [=, this] { Submit(row, request, count); });
    EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(*request->GetEntityData(count), submit);
  };
  // The choice ends at the smaller of stock and need: with 3 owned and 5 needed, the player can
  // choose 1 to 3.
  SelectItemCountUI::Open({.title = TextOf(item->itemDef->name),
                           .itemInfo = item,
                           .minCount = 1,
                           .maxCount = std::min(item->itemCount(), request->leftCount()),
                           .btnTxt = TextOf("Common_Btn_Submit"),
                           .showBtnClose = true,
                           .selectCallback = {this, chosen}});
}

// The window may be closed before the answer comes, so only the town is needed for counting it.
void COCBigOrderUI::Submit(const Ref<Object>& row, const Request& request, int count)
{
  // Taken before sending, because the row may be gone or show something else when the answer
  // comes. The consumed items are shown from this place.
  const Vec3 from = GameObjectExtends::GetScreenPosition(Utility::FindGameObject(row, "btn_submit"));
  // The guild is held as a shared pointer, so its data outlives the window and can still be
  // counted. The window itself is tested before it is used.
  const auto answered = [=, guild = m_COCInfo, window = Ref<COCBigOrderUI>(this)](COCNetStatus status) {
    // Others may have handed in the same things, so look again what is missing.
    const auto look = [window] {
      if (!window || !window->object()->activeInScene()) return;
      SelectItemCountUI::Close();
      window->Fetch();
    };
    // On failure no item is consumed and no point is counted. The look function goes along with
    // the message and fetches the order again if the window is still there.
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status, look);
    SelectItemCountUI::Close();
    EntityManager::Instance()->Do(*request->GetEntityData(count),
                                  EntityParam().SpecifyPos(from).ConsumeAnyWay());
    if (!guild) return;
    // Counting comes before drawing, because ShowSubmitted reads the new score and the new numbers
    // from the same guild object.
    const bool isOrderComplete = Count(*guild, request->conditionIndexId(), count);
    if (window) window->ShowSubmitted(guild);
    if (!isOrderComplete) return;
    // Reached only when this hand-in completed the last open request, and also when the window is
    // closed by then.
    Tell::Message("coc_order_complete");
    Messenger::Broadcast(COCEvent::GetNewBigOrder);
  };
  COCNetHelper::Instance()->SendCOCBigOrderSubmit(request->conditionIndexId(), count,
                                                  {TownStay::Now(), answered});
}

void COCBigOrderUI::ShowSubmitted(const Guild& guild)
{
  // Compares the objects and not the guild's id. If the window has received other guild data since
  // the hand-in was sent, that data is left on display.
  if (m_COCInfo != guild || !object()->activeInScene()) return;
  m_MyMemberInfo = guild->GetCOCMemberInfo(AppData::USER_ID);
  m_ProgressUI->SetProgress(static_cast<float>(guild->bigOrderScore()), true);
  RefreshMyScore();
  RefreshConditions(false);
}

// Other windows

void COCBigOrderUI::OpenLeaderboard()
{
  COCBigOrderMemberLeaderboardUI::Open({m_COCInfo});
}

void COCBigOrderUI::OpenMyRewards()
{
  COCBigOrderPersonalScoreRewardsUI::Open({m_MyMemberInfo});
}
