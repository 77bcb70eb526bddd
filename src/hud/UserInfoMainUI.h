#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/news/GameMode.h"
#include "core/news/Listener.h"
#include "engine/sounds/Sound.h"
#include "items/town/UserChangedData.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Value.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"
#include "ui/tips/UIAnimationHelper.h"

// The player's bar on the main screen: level, experience, coins, gems, face and name of the town. It keeps
// its own numbers and changes them when an event reports a change.
class UserInfoMainUI : public Component, public Listener {
  REFLECTED
 public:
  static Ref<Object> CollettorBtn;  // pieces of a collection fly to this button

  Ref<ValueTween> m_TweenLevelRoot, m_TweenTokenRoot, m_TweenDebrisRoot, m_TweenHandbookRoot, TweenCocRoot,
      m_TweenGemRoot;
  Ref<Object> m_GOExpAnimRoot, m_ExpRoot, m_GOTokenAnimRoot, m_GOTokenIcon, m_GOGemAnimRoot, m_GOGemIcon;
  Ref<Label> LBLevel, m_LBExp, LBToken, LBGem, LBUserId, LBNickName, likeCountTxt;
  Ref<ProgressBar> PBExp;
  Ref<Sprite> m_SpriteTokenBG, m_SpriteGemBG, HeadIcon;
  Ref<EventListener> EvtButtonRechargeToken, EvtButtonRechargeDiamond;
  int m_CountSpace = 20;

  void RefreshUser(GameMode m);
  void SetLevel(int level);
  void SetExp(std::int64_t currExp, std::int64_t maxExp, std::int64_t prevMaxExp);
  void SetTokenCount(std::int64_t count);
  void SetGemCount(std::int64_t count);
  void SetCurrency(int type, std::int64_t count);
  void SetCurrencyWithDiff(int type, std::int64_t diff);
  void setHeadIcon(const std::string& key, const Args& param);
  void updateNickName();
  void OnDisplaySyncInfo(const std::string& key, const Args& param);
  static Vec3 CollectorBtnPos();  // on the screen. Only for scripts.

 protected:
  void OnEnable() override;
  void Start() override;

 private:
  void __InitButtonEvents();
  void __InitDataChangeCallback();
  void __OnUserExpChanged(const UserExpChangedData& d);
  void __OnCurrencyChanged(const UserCurrencyChangedData& d);
  void __OnItemChanged(const UserItemChangedData& d);
  void __OnButtonUserLevelUpClicked(Object* button);
  void __OnButtonRechargeTokenClicked(Object* button);
  void __OnButtonRechargeDiamondClicked(Object* button);
  void ShowLikes();  // that the player's town has received
  void __AdjustCurrencySize(ItemType type);

  // Gains fly to the bar. Their numbers are added when they arrive.
  void __AddExpAnimation(const UserExpChangedData& d);
  void __AddTokenAnimation(const UserCurrencyChangedData& d);
  void __AddGemAnimation(const UserCurrencyChangedData& d);
  void AddCurrencyAnimation(const UserCurrencyChangedData& d, const Ref<Object>& to, UIAnimationGroup group,
                            Sound sound, const Ref<ValueTween>& pulse);
  void __AddCocAnimation(const UserCurrencyChangedData& d);
  void __AddDebrisAnimation(const UserItemChangedData& d);
  void __AddHandbookAnimation(int itemDefId, Vec3 startPos);
  void __ConsumeCurrencyAnimation(const UserCurrencyChangedData& d);

  std::int64_t Flying(ItemType type) const;

  // Coins and gems that are still flying, by type. An amount is destroyed when its flight ends.
  std::vector<std::pair<int, std::weak_ptr<std::int64_t>>> flying_;
  std::map<const Label*, Color> usualColors_;  // of the numbers that can become red
  int m_CurrLevel = -1;
  std::int64_t m_CurrExp = -1, m_CurrToken = -1, m_CurrDiamond = -1;
};
