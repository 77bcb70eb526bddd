#pragma once

#include "core/TownStay.h"
#include "hud/UserLevelUpTipUI.h"
#include "items/UserChangedData.h"
#include "platform/base/EventNames.h"
#include "platform/tween/ValueTween.h"

EVENT_NAMES(UserLevelUpRewardEvent, (UserLevelUp, "userleveluprewardevent:userlevelup"));

// The feast of a new level. It waits for its turn among the pop-ups, and for the stars that still fly to the
// bar; then it shows what is new and hands out the gifts. Nobody misses it: it comes again when something
// else took its place.
class UserLevelUpRewardUI : public UserLevelUpTipUI {
  REFLECTED
 public:
  Ref<ValueTween> m_TweenAlphaMask;  // darkens the town
  Ref<Object> m_ClickMask;           // takes all taps until there is something to see
  Ref<Object> m_GOUIRoot;

  // Levels that come while others wait are shown together with them.
  static void AddPopopEvent(const UserExpChangedData& changedData);

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  struct Levels {
    int newest, oldest;
    Ref<TownStay> stay;  // at the next login the server has counted their gifts in
  };

  static void Queue();
  static void Pop(const std::string& eventType, const Args& param);
  Routine __OpenEnumerator(Args args);
  void Celebrate();
  void __GetRewards();
  static void AfterClose();

  static inline Levels waiting;  // that nobody has been told of

  bool m_IsClosed = true, isGiven = true;
  Ref<TownStay> stay;
};
