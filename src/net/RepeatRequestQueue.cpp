#include "net/RepeatRequestQueue.h"

#include <algorithm>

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
  const auto unanswered = currentRequestData;
  auto batches = std::exchange(sendQueue, {});
  batches.push_back(unanswered);
  Requests requests;
  for (const auto& batch : batches) {
    requests.insert(requests.end(), batch->RequestData().begin(), batch->RequestData().end());
  }
  End(requests, [&](size_t i) {
    requests[i]->Fail(NetworkConst::OTHER_ERROR_CODE, TextOf(NotiConst::CONNECT_TIMEOUT_RETRY_TIP));
  });
  // If a request has led back to the login, it has also told the player why.
  if (currentRequestData != unanswered) return;
  // The server doesn't know what these requests should have told it. So the player must log in again, and
  // nothing more is sent before.
  const bool areHandled = std::ranges::all_of(requests, [](const auto& each) { return each->failHandle; });
  if (!areHandled) return GlobalBubble::I->ShowReconnect();
  currentRequestData = nullptr;
  send();  // the requests may have sent others when they failed
}
