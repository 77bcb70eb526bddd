#pragma once

#include <string>

#include "core/news/Listener.h"
#include "items/town/FriendState.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "social/VisitAndLikeBottom.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/CustomIcon.h"
#include "ui/parts/TellOnTap.h"

// The top of a visited town's screen: the owner and the owner's guild, the town's likes, and the box with
// gifts for players who like it.
class VisitAndLikeTop : public Component, public Listener {
  REFLECTED
 public:
  Ref<Object> owner, likes;  // the two parts of the screen's top
  Ref<Object> cocSign;       // the guild's sign, see `COCUtility`
  Ref<CustomIcon> giftTrans;
  Ref<Sprite> PlayerIcon;
  Ref<Label> PlayerName, Level, followCount;
  Ref<Label> giftLevel;  // shown while the player's level is too low for the gift
  Ref<Object> giftHint;
  Ref<TellOnTap> likesExplanation, wholeName, guildName;
  Ref<CustomButton> LikeBtn;

  void Show(bool isShown);
  void SetTop(const std::string& icon, const std::string& pName, int pLevel, FriendState state, int id,
              int oId);
  void RefreshCOCUI();

 protected:
  void Awake() override;

 private:
  void SendLikeReq(Object* button);
  void ShowGift();
  void ExplainLikes();

  int uId = 0, otherId = 0;
};
