/*
 * Shows one hall reward as a list cell and announces when the player claims it. InitItem sets the
 * fixed texts and connects the button, UpdateData fills in a reward and remembers it, and ClickBtn
 * works on the remembered one.
 */
#include "rank/rankings/RewardItemDataWrap.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "rank/rankings/Ordinal.h"
#include "rank/rankings/RankBuildingEvent.h"
#include "ui/parts/CellUtility.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/CustomIcon.h"

REFLECT(RewardItemDataWrap, DataWrapContentItem)

void RewardItemDataWrap::InitItem()
{
  DataWrapContentItem::InitItem();
  CellUtility::SetText(object(), "desc1", TextOf("trophy_achieve"));
  CellUtility::SetText(object(), "desc2", TextOf("trophy_reward"));
  object()->Find("CustomButton")->Get<CustomButton>()->successCallBack = {this,
                                                                          &RewardItemDataWrap::ClickBtn};
}

void RewardItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  m_data = data.As<RankRewardInfoPtr>();
  // Without a tier the cell keeps its earlier look, but ClickBtn does nothing, as m_data has
  // already been replaced.
  if (!m_data || !m_data->RewardConfig) return;
  const RankRewardConfig& tier = *m_data->RewardConfig;
  const std::string& badge = tier.rankConfig->rankingIcon;
  CellUtility::SetPicture(object(), "rankicon", badge);
  // A badge named cup with grade 2 uses the picture cup_2.
  CellUtility::SetPicture(object(), "levelicon", badge + "_" + std::to_string(tier.config()->grade));
  // This is the last place of the tier, not the player's own: place 6 in a tier for 4 to 10 shows
  // 10.
  CellUtility::SetText(object(), "leveltxt", Ordinal(tier.maxRank()));
  const auto icon = object()->Find("CustomIcon")->Get<CustomIcon>();
  icon->SetPicture(ID::IIcon(tier.currRewardEntity.itemDefId));
  icon->SetCountString(std::to_string(tier.currRewardEntity.count));
  const auto button = object()->Find("CustomButton")->Get<CustomButton>();
  button->SetBtnName(TextOf("common_claim_button"));
  // Set in both directions, because ClickBtn may have disabled the button for an earlier reward.
  button->SetBtnEnable(!m_data->HaveGetReward);
}

void RewardItemDataWrap::ClickBtn(Object*)
{
  if (!m_data || !m_data->RewardConfig) return;
  if (!EntityManager::Instance()->Check(m_data->RewardConfig->currRewardEntity)) return;
  // Disabled before the broadcast, so that a second click doesn't send the same claim.
  object()->Find("CustomButton")->Get<CustomButton>()->SetBtnEnable(false);
  Messenger::Broadcast(RankBuildingEvent::GetReward, {m_data});
}
