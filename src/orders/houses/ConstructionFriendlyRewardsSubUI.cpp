/*
 * Shows the reward of a friendship level and lets the player take it. Show keeps the house, its
 * progress at that moment and the callback; OnGet works from these kept values. It asks the server
 * first, and the goods are added and the callback told when the answer comes.
 */
#include "orders/houses/ConstructionFriendlyRewardsSubUI.h"

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/time/ServerTime.h"
#include "items/goods/EntityManager.h"
#include "orders/letters/OrderRequests.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ConstructionFriendlyRewardsSubUI, Component, m_LBTip, m_LBRewardsTip, m_FriendlyPointsUI,
        m_GridRewards, m_GridTemplate, m_BtnGet, OnGet)

void ConstructionFriendlyRewardsSubUI::Fill(const Ref<GridLayout>& grid, const Ref<Object>& pattern,
                                            const EntityList& rewards)
{
  const auto cells = Utility::ResizeByTemplate(grid, pattern, static_cast<int>(rewards.size()));
  // The loop stops at the shorter of the two lists, so a differing number of cells does no harm.
  for (size_t i = 0; i < cells.size() && i < rewards.size(); i++)
    GameObjectExtends::RefreshItemIconUI(cells[i], rewards[i].itemDefId, rewards[i].count, -1, "x{0}");
}

void ConstructionFriendlyRewardsSubUI::Show(const Args& param)
{
  object()->SetActive(true);
  m_Info = Arg<FunctionalBuildingInfoPtr>(param, 0);
  m_GetRewardsCallback = Arg<FriendlyRewarded>(param, 1);
  // Without a house the old texts stay, and OnGet does nothing because m_Info is null.
  if (!m_Info) return;
  m_CurrProgress = m_Info->GetCurrentProgress();
  m_LBTip->SetText(TextOf("functionBuilding_upgrade"));
  m_LBRewardsTip->SetText(TextOf("common_rewards_txt"));
  m_FriendlyPointsUI->Refresh(m_CurrProgress);
  // Without progress the grid is filled from an empty list.
  Fill(m_GridRewards, m_GridTemplate, m_CurrProgress ? m_CurrProgress->currRewards : EntityList());
  GameObjectExtends::SetButtonClickable(m_BtnGet, m_Info->CanGetRewards());
}

// Takes the reward of the level that was shown, even if the friendship has reached a higher one since.
void ConstructionFriendlyRewardsSubUI::OnGet(Object*)
{
  if (!m_Info || !m_Info->orderInfo() || !m_Info->config() || !m_CurrProgress) return;
  if (!EntityManager::Instance()->Checks(m_CurrProgress->currRewards)) return;
  // Turned off before the request leaves, so that a second tap can't ask for the same level while
  // the answer is under way. Show sets the button anew from CanGetRewards.
  GameObjectExtends::SetButtonClickable(m_BtnGet, false);
  const Vec3 touched(Input::AveragePosition());
  // Keep the values of this house: the window may show another one when the answer comes.
  const auto taken = [progress = m_CurrProgress, rewarded = m_GetRewardsCallback, touched](bool isDone) {
    if (!isDone) return;
    // The goods come before the callback, so whoever listens finds the reward already handed to
    // the EntityManager.
    EntityManager::Instance()->Do(progress->currRewards, EntityParam().SpecifyPos(touched).AddAnyWay());
    rewarded(progress->currLevel, ServerTime::Now());
  };
  // If the server has given this reward before, the house goes on without it.
  const auto failed = [progress = m_CurrProgress, rewarded = m_GetRewardsCallback](FailResponse& response) {
    // Just this code counts as handled; for any other the callback isn't called and the response
    // stays marked as unhandled. No goods are added here, unlike after a success.
    response.handle = response.code == CommonItemID::FunctionalConstructionGetAwardTooMuch;
    if (response.handle) rewarded(progress->currLevel, ServerTime::Now());
  };
  std::make_shared<OrderGetBuildingFriendshipRewardRequest>(m_Info->config()->friendlyType,
                                                            m_CurrProgress->currLevel)
      ->SetImmediate(true)
      .DoWithFailHandle(taken, failed);
}
