#pragma once

#include "net/SureRequest.h"

// A request whose callback gets whether the server has done it: `answer.As<bool>()`.
class StatusRequest : public SureRequest {
 public:
  using SureRequest::SureRequest;
  void Sucess(const Value& value) override { OnSuccessCallback(IsDone(value)); }

 protected:
  static bool IsDone(const Value& value);  // the answer is a boolean, or has a boolean "status"
};
