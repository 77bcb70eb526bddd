#include "net/HttpRequest.h"

#include "config/VadiriZuz.h"
#include "core/basics/Debug.h"
#include "core/time/HeartBeat.h"
#include "core/time/ServerTime.h"
#include "net/RequestQueueManager.h"
#include "net/ServiceManager.h"
#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Format.h"
#include "platform/base/Json.h"

namespace Http {

namespace {

constexpr size_t longestAddress = 32766;
constexpr size_t largestReply = 64 << 20;

Routine WaitFor(std::shared_ptr<WebRequest> request, Delegate<void(const WebRequest&)> done)
{
  co_await *request;
  done(*request);
}

}  // namespace

void HttpRequest::Send(std::shared_ptr<RequestPackerData> data)
{
  if (!sendingData) Start(std::move(data));
}

void HttpRequest::ForceSend(std::shared_ptr<RequestPackerData> data)
{
  FinishSend();
  Start(std::move(data));
}

void HttpRequest::FinishSend()
{
  exchange_++;
  if (www) www->Stop();
  www = nullptr;
  sendingData = nullptr;
  Heartbeat::HeartBeat::Instance()->StopCounting();
}

void HttpRequest::Start(std::shared_ptr<RequestPackerData> data)
{
  sendingData = std::move(data);
  const int exchange = ++exchange_;
  const auto wait = static_cast<float>(VadiriZuz::ConstValue("Network_waitResponseTime"));
  Heartbeat::HeartBeat::Instance()->StartCounting(wait, [this] { TimeOut(); });
  www = Ask(*sendingData);
  if (!www) return;  // from here on the time-out ends it
  ServiceManager::Instance()->StartRoutine(WaitFor(www, [this, exchange](const WebRequest& answer) {
    if (exchange == exchange_) Receive(answer);
  }));
}

// As a form it goes to the host only. The path and query of the setting are for requests in the address.
std::shared_ptr<WebRequest> HttpRequest::Ask(const RequestPackerData& data) const
{
  if (VadiriZuz::ConstValue("IsPost") == 1) {
    const Uri uri(requestURL);
    const std::string port = uri.port > 0 ? ":" + std::to_string(uri.port) : "";
    return WebRequest::Post(uri.scheme + "://" + uri.host + port + "/", data.GetWWWFrom(requestURL));
  }
  const std::string address = Format(requestURL, {data.GetUrlParam()});
  if (address.size() <= longestAddress) return WebRequest::Get(address);
  Debug::LogError("a batch is too long for an address");
  return nullptr;
}

void HttpRequest::TimeOut()
{
  // After a long frame, or when the device has slept, the answer may have arrived already. Then it is read,
  // and this isn't a time-out.
  if (www && www->done()) return;
  Fail("no answer in time");
}

void HttpRequest::Fail(const std::string& reason)
{
  FinishSend();
  Debug::Log("the exchange failed: " + reason);
  RequestQueueManager::Instance()->TimeOutHandler();
}

// Without a connection an exchange fails at once, and so would all its repetitions. Often the connection is
// back a moment later, so wait before the queue tries again.
void HttpRequest::FailLater(const std::string& reason)
{
  constexpr float pause = 2;
  www = nullptr;
  Heartbeat::HeartBeat::Instance()->StopCounting();
  Heartbeat::HeartBeat::Instance()->StartCounting(pause, [this, reason] { Fail(reason); });
}

void HttpRequest::Receive(const WebRequest& answer)
{
  if (!answer.error().empty()) return FailLater(answer.error());
  if (answer.text().empty()) return Fail("sever msg is empty");
  const std::string body = answer.text();
  if (!ReadReply(body)) Fail("the answer isn't one of the game server");
}

bool HttpRequest::ReadReply(const std::string& body)
{
  std::optional<std::string> text = body;
  if (VadiriZuz::ConstValue("IsZip") == 1) {
    text = FromBase64(body);
    if (text) text = Decompress(*text, largestReply);
  }
  auto reply = text ? Json::Parse(*text) : std::nullopt;
  if (!reply || !reply->isObject()) return false;
  Json msg = std::move((*reply)["msg"]);  // moved, not copied, as it can hold a whole town
  const Json gmt = (*reply)["gmt"], code = (*reply)["code"];
  if (!gmt.isWhole() || !code.isWhole() || !(msg.isList() || msg.isText())) return false;

  const auto answered = sendingData;
  FinishSend();
  ServerTime::Instance()->SetServerSecond(gmt.whole());
  std::vector<Json> elements;
  if (msg.isList()) {
    elements = std::move(msg.list());
  } else {
    elements.push_back(std::move(msg));
  }
  RequestQueueManager::Instance()->Handler(answered, code.whole(), std::move(elements));
  return true;
}

}  // namespace Http
