/*
 * Keeps the player's friend code and marks who asks for help: a request for the given ids fills
 * the set that `IsNeedHelp` reads.
 */
#include "items/FriendProxy.h"

#include "core/DataCopy.h"
#include "core/SessionParts.h"
#include "net/APINameConst.h"
#include "net/GameInitAck.h"
#include "net/Request.h"

static const SessionParts::Holder joins(HolderPlace::Friend, [] { return FriendProxy::Automatic(); });

void FriendProxy::Init(const GameInitAck& ack)
{
  friendCode = ack.friendCode;
}

void FriendProxy::AskWhoNeedsHelp(const std::vector<int>& userIds, const Delegate<void()>& told)
{
  if (userIds.empty()) return;
  std::make_shared<Request>(APINameConst::GameGetInteraction, Args{AppData::USER_ID, userIds})
      ->SetImmediate(true)
      .Do([this, told](const Value& reply) {
        // The marks go in first, so that `told` already finds them.
        UpdateOhterUserHelpInfos(reply);
        told();
      });
}

void FriendProxy::UpdateOhterUserHelpInfos(const Value& reply)
{
  const auto needs = DataCopy::CopyDataStructure<Vo::IntMapMap>(reply);
  // A reply that can't be read leaves the marks as they were.
  if (!needs) return;
  for (const auto& [userId, wishes] : *needs) {
    if (!wishes.empty()) helpInfos.insert(std::stoi(userId));
  }
}
