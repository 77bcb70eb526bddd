#include "developer/GM.h"

#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "net/APINameConst.h"

GM::GM(int uid, const std::string& actionId, int count, bool apply)
    : Request(APINameConst::sGM, {uid, actionId, count}),
      uid(uid),
      actionId(actionId),
      count(count),
      shouldApply(apply)
{
}

void GM::Sucess(const Value& value)
{
  OnSuccessCallback(value);
  if (!shouldApply) return;
  // The server has given it already, so the game must take it even if the depot is full.
  const EntityParam param([] { Tell::Message("Command has been executed successfully"); });
  EntityManager::Instance()->Do(EntityData(actionId, count), EntityParam(param).AddAnyWay().ConsumeAnyWay());
}

void GM::Fail(int res, const std::string& msg)
{
  Tell::Message(msg);
  Request::Fail(res, msg);
}
