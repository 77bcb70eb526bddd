/*
 * Fills the top of a visited town's screen and sends the player's like. `SetTop` stores the ids
 * and draws everything, and `ShowGift` redraws the gift box and the explanation whenever
 * `LikeUpdate` arrives. `LikeProxy::Instance` answers what the player may still do, while
 * `LikeProxy::Neighbor` holds the likes and the gift of the visited town.
 */
#include "social/VisitAndLikeTop.h"

#include "collection/CollectorProxy.h"
#include "config/TextOf.h"
#include "core/grid/StringX.h"
#include "core/news/Messenger.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/FriendProxy.h"
#include "items/town/SentText.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "social/LikeEvent.h"
#include "social/LikeProxy.h"
#include "ui/parts/CutText.h"
#include "ui/parts/Utility.h"

REFLECT(VisitAndLikeTop, Component, owner, likes, cocSign, giftTrans, PlayerIcon, PlayerName, Level,
        followCount, giftHint, giftLevel, likesExplanation, wholeName, guildName, LikeBtn)

void VisitAndLikeTop::Awake()
{
  LikeBtn->successCallBack = {this, &VisitAndLikeTop::SendLikeReq};
  On(LikeEvent::LikeUpdate, &VisitAndLikeTop::ShowGift, Hears::Always);
}

void VisitAndLikeTop::Show(bool isShown)
{
  owner->SetActive(isShown);
  // `SetTop` sets this part too, so it has to run after `Show(true)` for the robot's town to stay
  // without likes.
  likes->SetActive(isShown);
}

// After a like the number of the town's likes is shown instead of the button. The robot's town can't be
// liked, so that part is hidden.
void VisitAndLikeTop::SetTop(const std::string& icon, const std::string& pName, int pLevel, FriendState,
                             int id, int oId)
{
  uId = id;
  otherId = oId;
  PlayerIcon->spriteName = icon;
  CutText::Set(PlayerName, pName);
  wholeName->text = SentText::Quote(pName);
  Level->SetText(std::to_string(pLevel));
  RefreshCOCUI();
  const bool isRobot = oId == FriendProxy::Instance()->RobotFriendUID();
  likes->SetActive(!isRobot);
  // The button and the count share one condition, so exactly one of them is active after this.
  const bool canLike = LikeProxy::Instance()->CanILikeOther(oId);
  LikeBtn->object()->SetActive(canLike);
  followCount->object()->SetActive(!canLike);
  followCount->SetText(StringX::Quantize(LikeProxy::Neighbor()->sum_total));
  ShowGift();
}

void VisitAndLikeTop::ShowGift()
{
  const LikeProxy* const liked = LikeProxy::Neighbor();
  const bool isEmpty = liked->canChangeGift();
  giftHint->SetActive(isEmpty);
  giftTrans->object()->SetActive(!isEmpty);
  // The picture is set only for a box with a gift, so an empty box never asks for the icon of a
  // missing item.
  if (!isEmpty) giftTrans->SetPicture(ID::IIcon(liked->currGiftItemId));
  const int neededLevel = liked->LevelForGift();
  giftLevel->object()->SetActive(neededLevel > 0);
  giftLevel->SetText(std::to_string(neededLevel));
  ExplainLikes();
}

void VisitAndLikeTop::ExplainLikes()
{
  LikeProxy* const own = LikeProxy::Instance();
  const LikeProxy* const liked = LikeProxy::Neighbor();
  const int neededLevel = liked->LevelForGift();
  // The first condition that holds wins, so the player's own limits come before the state of the
  // box. A player with no likes left reads "like_hint_givenAll" even if the box is empty.
  likesExplanation->text = !own->CanILikeThisFriend(otherId) ? "like_hint_given"
                           : !own->CanILikeOther(otherId)    ? "like_hint_givenAll"
                           : liked->canChangeGift()          ? "like_hint_boxEmpty"
                           : neededLevel > 0                 ? TextOf("like_hint_boxLevel", {neededLevel})
                                                             : "like_hint_box";
}

void VisitAndLikeTop::RefreshCOCUI()
{
  const auto guild = COCHelper::Neighbor()->myCOCInfo();
  cocSign->SetActive(guild != nullptr);
  // This runs without a guild as well and then gets a null pointer, while the name below is set
  // only for a real guild.
  Utility::RefreshCOCInfoUI(cocSign, guild.get());
  if (guild) guildName->text = SentText::Quote(guild->cocName());
}

// Without room for the gift in the depot, nothing is sent. This isn't checked for a gift that the player must
// collect first.
void VisitAndLikeTop::SendLikeReq(Object*)
{
  const LikeProxy* const liked = LikeProxy::Neighbor();
  const int gift = liked->currGiftItemId;
  // The room is checked for one piece, and only if a gift is left and already collected. With
  // `currGiftItemNum` at 0 the like is sent whatever the depot holds.
  if (liked->currGiftItemNum > 0 && CollectorProxy::Instance()->IsCollected(gift) &&
      !EntityManager::Instance()->Check(EntityData(EntityBehaviourType::Gain, gift, 1))) {
    return;
  }
  // The button goes before the broadcast, so the same like can't be tapped twice.
  LikeBtn->object()->SetActive(false);
  Messenger::Broadcast(LikeEvent::LikeOther, {uId, otherId});
  followCount->object()->SetActive(true);
  // The new like is counted without waiting for an answer: a `sum_total` of 41 is shown as 42.
  followCount->SetText(std::to_string(liked->sum_total + 1));
  ExplainLikes();
}
