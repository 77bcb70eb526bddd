#pragma once

#include "core/time/TownStay.h"
#include "hud/UserLevelUpTipUI.h"
#include "items/town/UserChangedData.h"
#include "platform/base/EventNames.h"
#include "platform/tween/ValueTween.h"

EVENT_NAMES(UserLevelUpRewardEvent, (UserLevelUp, "userleveluprewardevent:userlevelup"));

// Celebrates a new level: it shows what is new, and the rewards, which the player has got as soon as the
// level was reached. It opens when the experience has flown to the bar and the player has finished what they
// are doing. If another window replaces it, it opens again later.
class UserLevelUpRewardUI : public UserLevelUpTipUI {
  REFLECTED
 public:
  Ref<ValueTween> m_TweenAlphaMask;  // darkens the town
  Ref<Object> m_ClickMask;           // takes all taps until something is visible
  Ref<Object> m_GOUIRoot;

  static inline Delegate<void()> OnPop;  // runs when the window shows the level. Only for scripts.

  // If several levels are waiting, they are shown together.
  static void AddPopopEvent(const UserExpChangedData& changedData);
  // When the player enters their own town: queues the levels that were gained in other towns.
  static void EnterTown();

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  static void __GetRewards();
  static void Queue();
  static void Pop(const std::string& eventType, const Args& param);
  static void OpenWhenFree();
  Routine __OpenEnumerator(Args args);
  void Celebrate();
  static void AfterClose();

  static bool HasNewLevel() { return reached_ > celebrated_; }

  static inline int reached_ = 0;     // the highest level of which this class was told
  static inline int given_ = 0;       // up to this level, the rewards are in the depots
  static inline int celebrated_ = 0;  // the highest level that was celebrated, or the level at the login

  static inline Delegate<void()> afterwards_;  // what waits for the end of the pop-ups

  bool m_IsClosed = true;
  Ref<TownStay> stay_;
};
