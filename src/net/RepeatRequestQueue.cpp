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
  bool isHandled = false;
  End(requests, [&](size_t i) {
    requests[i]->Fail(NetworkConst::OTHER_ERROR_CODE, TextOf(NotiConst::CONNECT_TIMEOUT_RETRY_TIP));
    isHandled |= requests[i]->failHandle;
  });
  if (!currentRequestData) return;  // a request has led back to the login and has told the player why
  // The notice would empty the queue. It isn't shown, so do it here.
  if (isHandled) return Dispose();
  GlobalBubble::I->ShowReconnect();
}
