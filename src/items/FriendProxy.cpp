#include "items/FriendProxy.h"

#include "core/SessionParts.h"
#include "net/GameInitAck.h"

static const SessionParts::Holder joins(HolderPlace::Friend, [] { return FriendProxy::Automatic(); });

void FriendProxy::Init(const GameInitAck& ack)
{
  friendCode = ack.friendCode;
}
