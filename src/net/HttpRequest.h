#pragma once

#include <string>

#include "net/RequestSender.h"
#include "platform/base/Uri.h"

namespace Http {

// Sends a batch over HTTP, as a form or in the address, and gives the parsed answer to the queue. When it
// isn't a valid answer, the exchange has failed.
class HttpRequest : public RequestSender {
 public:
  explicit HttpRequest(std::string tRequestURL) : requestURL(std::move(tRequestURL)) {}

  void Send(std::shared_ptr<RequestPackerData> data) override;
  void ForceSend(std::shared_ptr<RequestPackerData> data) override;
  void FinishSend() override;

 private:
  void Start(std::shared_ptr<RequestPackerData> data);
  std::shared_ptr<WebRequest> Ask(const RequestPackerData& data) const;
  void TimeOut();
  void Receive(const WebRequest& answer);
  bool ReadReply(const std::string& body);
  void Fail(const std::string& reason);
  void FailLater(const std::string& reason);

  std::string requestURL;
  std::shared_ptr<RequestPackerData> sendingData;
  std::shared_ptr<WebRequest> www;
  int exchange_ = 0;  // number of the running exchange, so that the end of an older one is ignored
};

}  // namespace Http
