#include "net/RepeatRequestQueue.h"

#include "config/TextOf.h"
#include "config/VadiriZuz.h"
#include "core/basics/NotiConst.h"
#include "engine/messages/GlobalBubble.h"
#include "net/NetworkConst.h"
#include "net/ServiceManager.h"

bool RepeatRequestQueue::IsRepeat() const
{
  return curRepeatCount < VadiriZuz::ConstValue("Network_maxTryTime");
}

void RepeatRequestQueue::RepeatSend()
{
  curRepeatCount++;
  ServiceManager::Instance()->GetSender()->ForceSend(currentRequestData);
}

void RepeatRequestQueue::TimeOutHandler()
{
  if (!currentRequestData) return;
  if (IsRepeat()) return RepeatSend();
  ResetRepeatCount();
  auto batches = sendQueue;
  batches.push_back(currentRequestData);
  Requests requests;
  for (const auto& batch : batches) {
    requests.insert(requests.end(), batch->RequestData().begin(), batch->RequestData().end());
  }
  bool areHandled = true;
  End(requests, [&](size_t i) {
    requests[i]->Fail(NetworkConst::OTHER_ERROR_CODE, TextOf(NotiConst::CONNECT_TIMEOUT_RETRY_TIP));
    areHandled &= requests[i]->failHandle;
  });
  if (!currentRequestData) return;  // a request has led back to the login and has told the player why
  // Then the notice isn't shown, which would empty the queue. If a single one wasn't dealt with, the player
  // must log in again, as the server doesn't know what he has done.
  if (areHandled) return Dispose();
  GlobalBubble::I->ShowReconnect();
}
