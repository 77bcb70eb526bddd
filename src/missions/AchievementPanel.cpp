/*
 * Draws the achievement window from the data in AchievementProxy. OnOpen sets the fixed texts and
 * fills the list; later AchievementHandler calls RefreshAchievementCallBack by its reflected name,
 * and the same Refresh runs with fromStart off.
 */
#include "missions/AchievementPanel.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/missions.h"
#include "missions/AchievementProxy.h"
#include "platform/base/Reflection.h"

REFLECT(AchievementPanel, UIBasePanel, AchvView, CompletedNum, Title, Completed, Bonus, Points,
        (RefreshAchievementCallBack, &AchievementPanel::RefreshAchievementCallBack))

void AchievementPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Title->SetText(TextOf("building_achievement"));
  Completed->SetText(TextOf("achievement_txt_complete"));
  // Has to precede Refresh, since AchievementInfoList returns the old order while the flag is
  // down.
  AchievementProxy::Instance()->NeedUpdateMission = true;  // there may be more progress since the last time
  Refresh(true);
}

void AchievementPanel::RefreshAchievementCallBack(const Args&)
{
  Refresh(false);
}

void AchievementPanel::Refresh(bool fromStart)
{
  const auto& achievements = AchievementProxy::Instance()->AchievementInfoList();
  AchvView->SetDatas(Args(achievements.begin(), achievements.end()), fromStart);
  RefreshCompletedNum();
  ShowBonus();
}

void AchievementPanel::RefreshCompletedNum()
{
  constexpr int achievement = static_cast<int>(MissionInfo::MissionType::Achievement);
  // The total comes from the config because the proxy removes an achievement once its reward is
  // claimed.
  achievementCount = static_cast<int>(ConfigManager::FindAll(&Vd_taskConfig::taskType, achievement).size());
  const int completed = AchievementProxy::Instance()->CompletedNum();
  CompletedNum->SetText(std::to_string(completed) + "/" + std::to_string(achievementCount));
}

void AchievementPanel::ShowBonus()
{
  const auto* bonus = AchievementProxy::Instance()->NextBonus();
  Bonus->object()->SetActive(bonus != nullptr);
  if (!bonus) return;
  const int score = AchievementProxy::Instance()->Score;
  Bonus->Num->SetText(std::to_string(score) + "/" + std::to_string(bonus->totalScore));
  // NextBonus picks a total above the score, so the fraction stays below 1. It counts from zero
  // and not from the last bonus: 30 of 120 gives 0.25.
  Points->SetValue(static_cast<float>(score) / static_cast<float>(bonus->totalScore));
  Bonus->SetRewardIcons(AchievementProxy::RewardsOf(*bonus));
}
