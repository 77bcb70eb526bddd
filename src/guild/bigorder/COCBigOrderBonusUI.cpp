/*
 * Fills the reward window from an order and a guild, which come with the opening parameters or
 * from a request. Both ways meet in `Show`, which closes the window unless the player is found
 * among the guild's members and the bonus phase is on. A set `m_BigOrderInfo` means that checked
 * data is on display: `Update` and `RefreshCOCScore` do nothing without it, and `onClose` clears
 * it. While it is set, `Update` renews the countdown or ends the window with the phase.
 */
#include "guild/bigorder/COCBigOrderBonusUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/bigorder/COCBigOrderGetBonusUI.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/bigorder/COCBigOrderPersonalScoreRewardsUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCUtility.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(COCBigOrderBonusUI, UIBasePanel, m_BtnHelpTip, m_Grid, m_GridTemplate, m_SVGrid, m_GOScores, m_GOCOC,
        m_GOMember, m_LBCOCScoreTip, m_LBCOCScore, m_LBCOCScoreExpired, m_BtnCOCBonus, m_LBMyScoreTip,
        m_LBMyScore, m_LBMyScoreExpired, m_BtnMyBonus, OnBtnCOCBonusClicked, OnBtnMyBonusClicked)

using KelEngine::UI::UIModule;

void COCBigOrderBonusUI::Open(const OpenParam& param)
{
  UIModule::Instance()->GetWindow(WindowName::COCBigOrderBonusUI)->Open({std::make_shared<OpenParam>(param)});
}

void COCBigOrderBonusUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnHelpTip->onClick = [](Object*) { COCUtility::ShowHelp("guild_bigorder"); };
}

void COCBigOrderBonusUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  m_COCInfo = nullptr;
  m_COCMemberInfo = nullptr;
  m_BigOrderInfo = nullptr;
  m_GOScores->SetActive(false);
  // Zero rows, so that the ranking of an earlier opening doesn't show while the answer is awaited.
  Utility::ResizeByTemplate(m_Grid, m_GridTemplate, 0);
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  if (param && param->bigOrder && param->guild) return Show(param->bigOrder, param->guild);
  const auto received = [this](const BigOrder& bigOrder, const Guild& guild) { Show(bigOrder, guild); };
  // A fresh answer is forced here. If the request fails, there is nothing to show and the window
  // closes.
  COCHelper::Instance()->GetBigOrderInfo({this, received}, true,
                                         {this, [](int, const std::string&) { Close(); }});
}

void COCBigOrderBonusUI::Show(const BigOrder& bigOrder, const Guild& guild)
{
  // The answer may come after the window was hidden.
  if (!object()->activeInScene()) return;
  m_COCInfo = guild;
  m_COCMemberInfo = guild ? guild->GetCOCMemberInfo(AppData::USER_ID) : nullptr;
  // The refresh methods use the order and the member without checking them, so they may run only
  // after this line. A found member also proves that `guild` is set.
  if (!bigOrder || !m_COCMemberInfo || bigOrder->bigOrderPhase() != COCBigOrderPhase::Bonus) return Close();
  m_BigOrderInfo = bigOrder;
  m_GOScores->SetActive(true);
  RefreshLeaderboard();
  RefreshCOCScore();
  RefreshMyScore();
  RefreshLeftTime();
}

// The windows above this one are about the same rewards.
void COCBigOrderBonusUI::onClose()
{
  UIBasePanel::onClose();
  // Stops `Update`, and makes a later call of `RefreshCOCScore` return early.
  m_BigOrderInfo = nullptr;
  COCBigOrderGetBonusUI::Close();
  COCBigOrderPersonalScoreRewardsUI::Close();
}

void COCBigOrderBonusUI::RefreshLeaderboard()
{
  const auto& guilds = m_BigOrderInfo->listCOCInfo();
  const auto rows = Utility::ResizeByTemplate(m_Grid, m_GridTemplate, static_cast<int>(guilds.size()));
  for (size_t i = 0; i < rows.size(); i++) {
    // The order of the list is the ranking: the guild at index 0 gets place 1.
    Utility::RefreshRankingUI(rows[i], static_cast<int>(i) + 1);
    Utility::RefreshCOCInfoUI(rows[i], guilds[i].get());
    Utility::SetText(rows[i], "lb_coc_score", std::to_string(guilds[i]->bigOrderScore()));
  }
  m_SVGrid->ResetPosition();
}

void COCBigOrderBonusUI::RefreshCOCScore()
{
  // The window for the guild's rewards gets this method as a callback, so it can also be called
  // when no order is held any more.
  if (!m_BigOrderInfo) return;
  Utility::RefreshCOCInfoUI(m_GOCOC, m_COCInfo.get());
  m_LBCOCScoreTip->SetText(TextOf("coc_txt_cocScore"));
  m_LBCOCScore->SetText(std::to_string(m_COCInfo->bigOrderScore()));
  GameObjectExtends::SetUsable(m_BtnCOCBonus->object(), WhyNoBonus());
}

void COCBigOrderBonusUI::RefreshMyScore()
{
  const COCMemberInfo& me = *m_COCMemberInfo;
  Utility::RefreshUserHeadUI(m_GOMember, me.headIcon(), me.userLevel(), "", "");
  m_LBMyScoreTip->SetText(TextOf("coc_txt_myScore"));
  m_LBMyScore->SetText(std::to_string(me.bigOrderPoints()));
}

// The server offers nothing to members who haven't reached the first reward for their own points.
std::string COCBigOrderBonusUI::WhyNoBonus() const
{
  // An empty text means that nothing keeps the member from a reward.
  if (m_COCMemberInfo->CanAcceptBonus()) return "";
  const auto& stages = m_COCMemberInfo->listPersonalBonusInfo();
  const int least = stages.empty() ? 0 : stages.front()->scoreLimit();
  // If the first stage needs 100 points, a member with 40 is told about the 100, and one with 100
  // or more that nothing is left. Without stages the least is 0.
  if (m_COCMemberInfo->bigOrderPoints() >= least) return "coc_hint_nothingLeft";
  return TextOf("coc_hint_presentsFrom", {least});
}

void COCBigOrderBonusUI::RefreshLeftTime()
{
  // Both labels share one text, since both kinds of rewards end with the same phase.
  const int left = std::max(m_BigOrderInfo->bigOrderPhaseLeftTime(), 0);
  const std::string text =
      TextOf("coc_txt_receiveReward", {TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple)});
  m_LBCOCScoreExpired->SetText(text);
  m_LBMyScoreExpired->SetText(text);
}

void COCBigOrderBonusUI::Update()
{
  if (!m_BigOrderInfo) return;
  // The phase may have changed, or its time may have run out while the order still names the old
  // phase. Either one ends the window.
  const bool isOver = m_BigOrderInfo->bigOrderPhase() != COCBigOrderPhase::Bonus ||
                      m_BigOrderInfo->bigOrderPhaseLeftTime() <= 0;
  if (!isOver) return RefreshLeftTime();
  Close();
  Tell::Message("coc_hint_rewardsOver");
}

void COCBigOrderBonusUI::OnBtnCOCBonusClicked()
{
  // With the callback, the score and the state of the button can be worked out anew while this
  // window stays open.
  COCBigOrderGetBonusUI::Open({m_COCInfo, m_COCMemberInfo, {this, &COCBigOrderBonusUI::RefreshCOCScore}});
}

void COCBigOrderBonusUI::OnBtnMyBonusClicked()
{
  COCBigOrderPersonalScoreRewardsUI::Open({m_COCMemberInfo});
}
