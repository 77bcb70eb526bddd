#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/Request.h"
#include "platform/device/WebRequest.h"

// Requests that are sent together.
class RequestPackerData {
 public:
  explicit RequestPackerData(std::vector<std::shared_ptr<Request>> trequestData);

  const std::vector<std::shared_ptr<Request>>& RequestData() const { return requestData; }
  // Both first call `OnLazyPack` of each request.
  std::string GetUrlParam() const;
  WebForm GetWWWFrom(const std::string& uri) const;

  int pkgIndex = 0;  // number of the last request
  int serverSecond = 0;

 private:
  std::vector<std::shared_ptr<Request>> requestData;
};
