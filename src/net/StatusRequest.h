#pragma once

#include "net/SureRequest.h"

// A request whose caller hears whether the server did it: `answer.As<bool>()`.
class StatusRequest : public SureRequest {
 public:
  using SureRequest::SureRequest;
  void Sucess(const Value& value) override { OnSuccessCallback(IsDone(value)); }

 protected:
  static bool IsDone(const Value& value);  // the answer is a boolean, or has one called "status"
};
