#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/Request.h"
#include "platform/device/WebRequest.h"

// A batch of requests that travel together.
class RequestPackerData {
 public:
  explicit RequestPackerData(std::vector<std::shared_ptr<Request>> trequestData);

  const std::vector<std::shared_ptr<Request>>& RequestData() const { return requestData; }
  // Both let each request fill in what it knows only now.
  std::string GetUrlParam() const;
  WebForm GetWWWFrom(const std::string& uri) const;

  int pkgIndex = 0;  // of the last-numbered request
  int serverSecond = 0;

 private:
  std::vector<std::shared_ptr<Request>> requestData;
};
