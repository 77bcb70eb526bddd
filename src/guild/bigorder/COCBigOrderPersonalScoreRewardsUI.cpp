/*
 * Shows a row for each reward for personal points and lets the player take those whose score is
 * reached. OnOpen keeps the member, RefreshGrid makes the rows, and RefreshRow decides between a
 * blocked button, a usable button and a tick. AcceptRewards asks the server, marks the bonus as
 * taken and then draws only that row again.
 */
#include "guild/bigorder/COCBigOrderPersonalScoreRewardsUI.h"

#include "config/TextOf.h"
#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/bigorder/COCBigOrderBonusInfo.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCMemberInfo.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/EntityManager.h"
#include "platform/base/Reflection.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(COCBigOrderPersonalScoreRewardsUI, UIBasePanel, m_BtnClose, m_LBTitle, m_Grid, m_GridTemplate,
        m_SVGrid)

void COCBigOrderPersonalScoreRewardsUI::Open(const OpenParam& param)
{
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::COCBigOrderPersonalScoreRewardsUI)
      ->Open({std::make_shared<OpenParam>(param)});
}

void COCBigOrderPersonalScoreRewardsUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnClose->onClick = [](Object*) { Close(); };
}

void COCBigOrderPersonalScoreRewardsUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  m_MemberInfo = param ? param->memberInfo : nullptr;
  m_LBTitle->SetText(TextOf("coc_title_orderRewards"));
  RefreshGrid();
}

void COCBigOrderPersonalScoreRewardsUI::RefreshGrid()
{
  // Without a member the title is still set, but the grid stays as it was.
  if (!m_MemberInfo) return;
  const auto& bonuses = m_MemberInfo->listPersonalBonusInfo();
  const auto rows = Utility::ResizeByTemplate(m_Grid, m_GridTemplate, static_cast<int>(bonuses.size()));
  for (size_t i = 0; i < rows.size(); i++) RefreshRow(rows[i], bonuses[i]);
  m_SVGrid->ResetPosition();
}

void COCBigOrderPersonalScoreRewardsUI::RefreshRow(const Ref<Object>& row, const Bonus& bonus)
{
  // Fills one cell of the row with an icon, a count and a caption. The score isn't an item, so it
  // passes -1 as the item's id.
  const auto show = [&](const char* cell, int itemDefId, int count, const char* text) {
    const auto shown = Utility::FindGameObject(row, cell);
    GameObjectExtends::RefreshItemIconUI(shown, itemDefId, count, -1, "", false, true);
    Utility::SetText(shown, "label", TextOf(text));
  };
  show("score", -1, bonus->scoreLimit(), "collect_require");
  show("rewards_item", bonus->itemDefId(), bonus->count(), "common_rewards_txt");

  // The limit itself is enough: 500 points reach a limit of 500, 499 don't.
  const bool isReached = m_MemberInfo->bigOrderPoints() >= bonus->scoreLimit();
  const bool isTaken = isReached && bonus->hasGot();
  // Either the button or the tick is shown, never both. A taken row needs no handler, so the
  // method ends after this.
  Utility::FindGameObject(row, "button_accept_rewards")->SetActive(!isTaken);
  Utility::FindGameObject(row, "sprite_tick")->SetActive(isTaken);
  if (isTaken) return;
  const auto button = Utility::FindGameObject(row, "btn_accept_rewards");
  GameObjectExtends::SetUsable(button, isReached ? "" : "coc_hint_personalNotReached");
  if (isReached)
    EventListener::Get(*button)->onClick = {this, [=, this](Object*) { AcceptRewards(row, bonus); }};
}

// The reward is added when the server has given it, even if the window was closed meanwhile.
void COCBigOrderPersonalScoreRewardsUI::AcceptRewards(const Ref<Object>& row, const Bonus& bonus)
{
  // Stops a tap on a bonus that is already marked as taken, and one whose goods don't pass the
  // check, before anything is sent.
  if (bonus->hasGot() || !EntityManager::Instance()->Check(*bonus->bonusEntityData())) return;
  // Read now, because the row may be gone when the answer comes.
  const Vec3 from = GameObjectExtends::GetScreenPosition(row);
  const auto answered = [=, window = Ref<COCBigOrderPersonalScoreRewardsUI>(this),
                         member = m_MemberInfo](COCNetStatus status) {
    // AlreadyGotBonus also counts as taken: the row gets its tick and the message is shown, but
    // the goods aren't added a second time.
    const bool isTaken = status == COCNetStatus::Success || status == COCNetStatus::AlreadyGotBonus;
    if (status != COCNetStatus::Success) COCNetHelper::Instance()->ShowNetStatusInfo(status);
    if (!isTaken) return;
    bonus->AcceptRewards();
    // The guild's data may have been fetched again meanwhile.
    if (const auto fresh = COCHelper::Instance()->myMemberInfo())
      fresh->AcceptScoreRewards(bonus->bonusIndex());
    // The window may be closed by now, or opened again for another member. In that case the row
    // must not be filled with this bonus.
    if (window && row && window->m_MemberInfo == member) window->RefreshRow(row, bonus);
    if (status == COCNetStatus::Success)
      EntityManager::Instance()->Do(*bonus->bonusEntityData(), EntityParam().SpecifyPos(from).AddAnyWay());
  };
  COCNetHelper::Instance()->SendCOCBigOrderReceiveAchievementAward(bonus->bonusIndex(),
                                                                   {TownStay::Now(), answered});
}
