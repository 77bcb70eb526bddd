/*
 * Sends one batch at a time and shares out its answer. `send` moves the front batch into
 * `currentRequestData`, which blocks further sending until `Handler` has dealt with the answer or
 * `Dispose` has dropped everything. `HandleReturn` pairs the requests with the elements of the
 * answer, and `React` picks a code for each and calls `Sucess`, `Fail` or `Abandon`. One
 * `Reaction` is shared by the whole batch, so several errors lead to the login once.
 */
#include "net/RequestQueue.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/VadiriZuz.h"
#include "config/data/texts.h"
#include "core/basics/Debug.h"
#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "net/APINameConst.h"
#include "net/HttpRequestURLCreaterHelper.h"
#include "net/NetworkConst.h"
#include "net/RequestPacker.h"
#include "net/ServiceManager.h"
#include "platform/base/Format.h"
#include "platform/base/Json.h"
#include "platform/scene/Guard.h"

namespace {

// What happens after an error code that the request itself didn't handle. In each batch at most one of them
// leads back to the login.
struct Reaction {
  bool hasLeft = false;

  void Leave(const std::string& code, const std::string& message, bool forcePopDialog)
  {
    if (std::exchange(hasLeft, true)) return;
    Session::ReturnBackToLogin(code, message, forcePopDialog);
  }
};

// The request sees the error first; `failHandle` then tells whether its callback has dealt with
// it. If not, `GmEnable` sends any code back to the login. Otherwise the type in the table
// decides: 1 does nothing more, 2 shows a dialog, and another type leads to the login, as does a
// code without a row.
void FailWithCode(Request& request, int code, Reaction& reaction)
{
  const auto* row = ConfigManager::Find(&Vd_errorcodeConfig::errorcodeId, code);
  const std::string message = row ? TextOf(row->desId, {code}) : TextOf("msg is empty");
  request.Fail(code, message);
  if (request.failHandle) return;
  if (VadiriZuz::ParameterizeBool("GmEnable")) return reaction.Leave(std::to_string(code), "", true);
  if (!row) return reaction.Leave("", "", false);
  constexpr int silent = 1, dialog = 2;
  if (row->typeId == dialog) Tell::Dialog(message);
  if (row->typeId != silent && row->typeId != dialog) reaction.Leave(std::to_string(code), message, true);
}

void Succeed(Request& request, Json* element, Reaction& reaction)
{
  // Moves the content out of the list, so the element must not be read afterwards.
  if (element) return request.Sucess(Value(std::make_shared<Json>(std::move(*element))));
  request.Fail(NetworkConst::EMPTY_ERROR_CODE, TextOf("msg is empty"));
  if (!request.failHandle) reaction.Leave("0", "", true);
}

// The error code of an element. A text, or an element that is missing, counts as the code of the whole batch.
int CodeOf(const Json* element, int principal)
{
  if (!element || !element->isObject()) return principal;
  const Json& code = std::as_const(*element)["code"];
  // An object without a whole `code` is a normal answer, although the batch as a whole reported an
  // error.
  return code.isWhole() ? code.whole() : NetworkConst::SUCCESS;
}

void React(Request& request, Json* element, int principal, Reaction& reaction)
{
  // When the batch succeeded, a `code` inside an element is plain data. Otherwise the elements are
  // judged one by one: if the batch has 7, an object with `code` 9 gives 9, an object without a
  // code gives success, and a text gives 7.
  const int code = principal == NetworkConst::SUCCESS ? principal : CodeOf(element, principal);
  switch (code) {
    case NetworkConst::SUCCESS:
      return Succeed(request, element, reaction);
    case NetworkConst::FEATURE_LOCKED:
      request.Abandon();
      return Tell::Dialog("Feature Locked!");
    case NetworkConst::PKGDUPLICATED:
      return request.Abandon();
    case NetworkConst::TOKEN_INVALID:
      request.Abandon();
      // Shares the flag with `Leave`, so that this dialog and a return to the login don't both
      // come from one batch.
      if (!std::exchange(reaction.hasLeft, true)) {
        Session::AccountOnOtherDevicesAndShowNewGameDialog();
      }
      return;
    case NetworkConst::UnderMaintainance:
      request.Abandon();
      return reaction.Leave(std::to_string(code),
                            element && element->isText() ? element->text() : "network_closed", true);
    case NetworkConst::TOKEN_EXPIRED:
      request.Abandon();
      return reaction.Leave("", "", false);
    default:
      return FailWithCode(request, code, reaction);
  }
}

// Writes it to the log for developers, without the words of a login and its answer, as these open an account.
void Note(const Request& request, const std::string& text)
{
  const bool isSecret = request.APIName == APINameConst::GameLogin;
  Debug::Log(request.APIName + ": " + (isSecret ? "(not shown)" : text));
}

bool IsLogged()
{
  return VadiriZuz::ParameterizeBool("LogEnable");
}

// One text can be the answer to a whole batch, for example while the server is being repaired.
Json* ElementOf(std::vector<Json>& list, size_t place, size_t count, int principal)
{
  if (list.size() == count) return &list[place];
  const bool isForAll = principal != NetworkConst::SUCCESS && list.size() == 1 && list[0].isText();
  // The requests can share this element because `Succeed`, which empties it, isn't reached for a
  // text when the batch has an error code.
  return isForAll ? &list[0] : nullptr;
}

}  // namespace

void RequestQueue::AddRequestData(std::shared_ptr<RequestPackerData> data)
{
  sendQueue.push_back(std::move(data));
  send();
}

void RequestQueue::send()
{
  if (!RequestPacker::CanSendPacket || currentRequestData || sendQueue.empty()) return;
  currentRequestData = sendQueue.front();
  sendQueue.pop_front();
  // A copy keeps the batch for the log, even if `currentRequestData` changes during `Send`.
  const auto sent = currentRequestData;
  ServiceManager::Instance()->GetSender()->Send(sent);
  if (!IsLogged()) return;
  for (const auto& request : sent->RequestData()) {
    Note(*request, HttpRequestURLCreaterHelper::ParamtersPack(request->APIName, request->APIParams));
  }
}

bool RequestQueue::Handler(const std::shared_ptr<RequestPackerData>&, int principal, std::vector<Json> arrMsg)
{
  if (!currentRequestData) return false;
  const auto answered = currentRequestData;
  HandleReturn(principal, arrMsg);
  // If a request has led back to the login, the queue was emptied and may hold new batches already.
  if (currentRequestData == answered) currentRequestData = nullptr;
  send();
  return true;
}

bool RequestQueue::End(const Requests& requests, const std::function<void(size_t place)>& end)
{
  bool areDone = true;
  // Marks the whole batch before the first callback: if one of them leads to `Dispose`, `Drop`
  // then leaves these requests alone.
  for (const auto& request : requests) request->isOver = true;
  for (size_t i = 0; i < requests.size(); i++) {
    Request& request = *requests[i];
    request.Finish();
    if (!Guard(request.APIName, [&] { end(i); })) {
      areDone = false;
      Guard(request.APIName, [&] { request.Abandon(); });
    }
  }
  return areDone;
}

void RequestQueue::HandleReturn(int principal, std::vector<Json>& list)
{
  // A copy, since a callback can lead to `Dispose`, which clears `currentRequestData`.
  const auto requests = currentRequestData->RequestData();
  const bool isLogged = IsLogged();
  Reaction reaction;
  const bool areDone = End(requests, [&](size_t i) {
    Json* element = ElementOf(list, i, requests.size(), principal);
    if (isLogged)
      Note(*requests[i], std::to_string(principal) + " " + (element ? element->ToText() : "nothing"));
    React(*requests[i], element, principal, reaction);
  });
  if (!areDone && isLogged) Debug::ShowLogViewer();
}

void RequestQueue::Dispose()
{
  // The queue and the current batch are cleared before the first `Drop`, so batches that are added
  // meanwhile aren't dropped with the old ones.
  auto dropped = std::exchange(sendQueue, {});
  if (currentRequestData) {
    // The batch that was already sent goes to the front, so requests are dropped in the order in
    // which they were queued.
    dropped.push_front(std::exchange(currentRequestData, nullptr));
    ServiceManager::Instance()->GetSender()->FinishSend();
  }
  for (const auto& batch : dropped) {
    for (const auto& request : batch->RequestData()) request->Drop();
  }
}
