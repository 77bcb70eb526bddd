/*
 * Handles the events of likes and of the gift box, between the windows, `LikeProxy` and the
 * server. For the player's own box, a thing is chosen from a depot, taken out and then reported to
 * the server. For a visited town, the like is counted locally, sent, and rewarded after the
 * answer. `LikeProxy::Instance` is used for the player's own numbers and `LikeProxy::Neighbor` for
 * those of the liked town. `LikeUpdate` is broadcast once new numbers are stored.
 */
#include "social/LikeHandler.h"

#include <algorithm>

#include "config/TextOf.h"
#include "config/VadiriZuz.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/EntityParam.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameBubble.h"
#include "net/Request.h"
#include "social/LikeRequests.h"
#include "ui/dialogs/ConfirmPanel.h"

REGISTER SessionParts::Handler(HandlerPlace::Like, [] { return std::make_unique<LikeHandler>(); });

namespace {

using KelEngine::UI::UIModule;

// The things in a depot that the player can give away.
Args GiftsOf(int depotType)
{
  const auto depot = DepotProxy::Automatic()->GetDepotByDepotType(depotType);
  if (!depot) return {};
  Args gifts;
  // The player's level limits what the depot offers, and things with a count of 0 are left out.
  for (const auto& item : depot->containItemsByLevel(UserDataManager::Automatic()->UserLevel())) {
    if (item->itemCount() > 0) gifts.push_back(item);
  }
  return gifts;
}

void ShowBox(bool isAnswered)
{
  const LikeProxy* const own = LikeProxy::Instance();
  UIModule::Instance()
      ->GetWindow(WindowName::LikePutGiftPanel)
      ->Open({own->currGiftItemId, own->currGiftItemNum, own->allSendGiftNum, isAnswered});
}

// Likes that arrive while the player is in the game. Not every server tells them.
REGISTER GameBubble::Part([](const Vo::IntMap& news) {
  LikeProxy* const own = LikeProxy::Instance();
  const int* likes = news.Get("likeCount");
  // News without `likeCount`, or with the number already known, causes no broadcast.
  if (!likes || *likes == own->sum_total) return;
  own->sum_total = *likes;
  Messenger::Broadcast(LikeEvent::LikeUpdate);
});

}  // namespace

LikeHandler::LikeHandler()
{
  On(LikeEvent::OpenPutGiftPanel, &LikeHandler::OpenPutGiftPanel);
  On(LikeEvent::OpenSelectGiftPanel, &LikeHandler::OpenSelectGiftPanel);
  On(LikeEvent::SwitchDepot, &LikeHandler::SwitchDepot);
  On(LikeEvent::SelectItem, &LikeHandler::SelectItem);
  On(LikeEvent::PutInItem, &LikeHandler::PutInItem);
  On(LikeEvent::LikeOther, &LikeHandler::LikeOther);
}

// Shows the known data at once, and again after the server's answer.
void LikeHandler::OpenPutGiftPanel()
{
  ShowBox(false);
  std::make_shared<UpvoteGetInfoReq>()->Do([](const std::shared_ptr<LikeAck>& ack) {
    if (!ack) return;
    LikeProxy::Instance()->Refresh(*ack, ack->upvoteTotalCount);
    Messenger::Broadcast(LikeEvent::LikeUpdate);
    // The player may have closed the window before the answer came, and `ShowBox` would open it
    // again.
    if (UIModule::Instance()->IsOpen(WindowName::LikePutGiftPanel)) ShowBox(true);
  });
}

void LikeHandler::OpenSelectGiftPanel()
{
  UIModule::Instance()
      ->GetWindow(WindowName::LikeSelectGiftPanel)
      ->Open({DepotInfo::FLOWER_DEPOT, GiftsOf(DepotInfo::FLOWER_DEPOT)});
}

void LikeHandler::SwitchDepot(int depotType)
{
  UIModule::Instance()->CallInterface(WindowName::LikeSelectGiftPanel, "UpdateTab",
                                      {depotType, GiftsOf(depotType)});
}

void LikeHandler::SelectItem(const ItemInfoPtr& item)
{
  UIModule::Instance()->CallInterface(WindowName::LikeSelectGiftPanel, "UpdateSelect", {item});
}

// The things go into the box after they were taken from the depot.
void LikeHandler::PutInItem(int itemDefId, int count)
{
  const EntityData gifts(EntityBehaviourType::Consume, itemDefId, count);
  // Runs once the depot has given the things. The box is changed at once, without waiting for the
  // server, and the totals and the time of the last like are passed back unchanged.
  const auto put = [itemDefId, count, gifts] {
    LikeProxy* const own = LikeProxy::Instance();
    own->Refresh(itemDefId, count, own->allSendGiftNum, own->sum_total, own->sum_period, own->sum_day,
                 own->last_like_time);
    // If the request fails, the same things go back to the player. `gifts` is captured by value
    // because the callback outlives this method.
    std::make_shared<Request>(APINameConst::UpvoteAddReward, Args{AppData::USER_ID, itemDefId, count})
        ->Do({}, [gifts](int, const std::string&) { EntityBehaviourUtil::GiveBack({gifts}); });
    UIModule::Instance()->CloseWindow(WindowName::LikeSelectGiftPanel);
    if (UIModule::Instance()->IsOpen(WindowName::LikePutGiftPanel)) ShowBox(true);
    Messenger::Broadcast(ConfirmEvent::OpenConfirmPanel, {TextOf("like_hint_giftSucceed")});
  };
  // `put` is handed over rather than called here, so the box isn't filled before the things are
  // consumed.
  EntityManager::Instance()->Do(gifts, EntityParam(put));
}

void LikeHandler::LikeOther(int userId, int otherId)
{
  // Counted before the answer, so that `CanILikeOther` knows of this like while the request is
  // still running.
  LikeProxy::Instance()->MeLikeOther(otherId);
  std::make_shared<LikeReq>(userId, otherId)->Do([](const std::shared_ptr<LikeAck>& ack) {
    if (!ack) return;
    LikeProxy* const liked = LikeProxy::Neighbor();
    // Only the gift, its count and the sum of likes come from the answer. This must precede
    // `Reward`, which reads the needed level from the gift stored here.
    liked->Refresh(ack->upvoteRewardItemId, ack->upvoteRewardCount, liked->allSendGiftNum, ack->upvoteSum,
                   liked->sum_period, liked->sum_day, liked->last_like_time);
    Reward(*ack);
    Messenger::Broadcast(LikeEvent::LikeUpdate);
  });
}

// Gives the player the gift from the box, if they got one, and a bonus for the like.
void LikeHandler::Reward(const LikeAck& ack)
{
  constexpr const char* bonus = "721818000002";
  const int neededLevel = LikeProxy::Neighbor()->LevelForGift();
  EntityList gains;
  if (ack.awardId > 0) gains.emplace_back(EntityBehaviourType::Gain, ack.awardId, 1);
  // The bonus is added with or without a gift from the box.
  gains.emplace_back(bonus, VadiriZuz::ConstValue("LikeCurrencyBonusCount"));
  EntityManager::Instance()->Do(gains, EntityParam().AddAnyWay());
  // Without a gift there are two cases: if the box's thing needs level 12 and the player has 9,
  // the message names 12; if no level stands in the way, the box is called empty.
  if (ack.awardId < 1 && neededLevel > 0) return Tell::Dialog("like_hint_nolevelGift", {neededLevel});
  if (ack.awardId < 1) return Tell::Dialog("like_hint_empty");
  Tell::Dialog("like_hint_gift", {ID::ItemName(ack.awardId)});
}
