/*
 * Puts the shared reward view into a window of its own, adding a title and a picture, and wraps
 * the caller's callback so that the window closes once the reward is taken.
 */
#include "orders/houses/ConstructionFriendlyRewardsUI.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ConstructionFriendlyRewardsUI, UIBasePanel, m_LBTitle, m_SpriteNPC, m_Rewards)

void ConstructionFriendlyRewardsUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto info = Arg<FunctionalBuildingInfoPtr>(args, 0);
  if (!info) return;
  m_LBTitle->SetText(TextOf("common_rewards_txt"));
  const auto progress = info->GetCurrentProgress();
  // Without an icon the picture stays as the layout has it.
  if (progress && !progress->iconResource.empty())
    GameObjectExtends::RefreshItemSprite(m_SpriteNPC, progress->iconResource, "sprite_npc", true);
  const auto rewarded = Arg<FriendlyRewarded>(args, 1);
  // Closes first and then passes level and time on to the callback that the opener gave.
  const FriendlyRewarded taken(this, [this, rewarded](int level, std::int64_t time) {
    Close();
    rewarded(level, time);
  });
  m_Rewards->Show({info, taken});
}
