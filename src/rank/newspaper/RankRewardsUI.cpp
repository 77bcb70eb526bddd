/*
 * Lists the rewards of a ranking, with a row for each tier that shows its places and items. OnOpen
 * takes the configuration and the callback for closing from its arguments, makes as many rows as
 * there are tiers, and lets ShowTier fill them.
 */
#include "rank/newspaper/RankRewardsUI.h"

#include "config/TextOf.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(RankRewardsUI, NewspaperPanel, m_LBRewardTitle, m_LBRewardTip, m_GridSVRewards, m_GridRewards,
        m_GridRewardsTemplate)

void RankRewardsUI::OnOpen(const Args& args)
{
  NewspaperPanel::OnOpen(args);
  m_RewardsInfo = Arg<std::shared_ptr<RankRewardsConfig>>(args, 0);
  m_CloseCallback = Arg<Delegate<void()>>(args, 1);
  // The scroll view has a panel of its own, which must lie above that of the window to be seen.
  if (const auto panel = object()->Get<Panel>())
    m_GridSVRewards->object()->Get<Panel>()->depth = panel->depth + 1;
  if (!m_RewardsInfo) return;
  m_LBRewardTitle->SetText(TextOf("rank_rewards"));
  m_LBRewardTip->SetText(TextOf("rank_rewards_tip"));
  const auto& tiers = m_RewardsInfo->listRewardData();
  const auto rows =
      Utility::ResizeByTemplate(m_GridRewards, m_GridRewardsTemplate, static_cast<int>(tiers.size()));
  for (size_t i = 0; i < rows.size(); i++) ShowTier(rows[i], *tiers[i]);
  // Done last, when the rows for this ranking are in place.
  m_GridSVRewards->ResetPosition();
}

void RankRewardsUI::ShowTier(const Ref<Object>& row, const RankRewardConfig& tier) const
{
  // A tier that begins at place 1, 2 or 3 is named by that place alone. One from 4 to 10 is
  // written as the range 4–10.
  const bool hasMedal = tier.minRank() >= 1 && tier.minRank() <= 3;
  const std::string places = hasMedal ? TextOf(m_RankingFormat, {tier.minRank()})
                                      : Format("{0}–{1}：", {tier.minRank(), tier.maxRank()});
  Utility::RefreshRankingUI(ObjectUtility::FindGameObject(row, "rank"), tier.minRank(), false, places);
  const auto cells = Utility::ResizeByTemplate(ObjectUtility::FindComponent<GridLayout>(row, "grid_rewards"),
                                               ObjectUtility::FindGameObject(row, "grid_rewards_template"),
                                               static_cast<int>(tier.rewards().size()));
  for (size_t i = 0; i < cells.size(); i++)
    GameObjectExtends::RefreshItemIconUI(cells[i], tier.rewards()[i].itemDefId, tier.rewards()[i].count);
}
