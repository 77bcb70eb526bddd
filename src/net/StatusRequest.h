#pragma once

#include "net/SureRequest.h"

// A request whose callback gets whether the server has done it, as a `bool`.
class StatusRequest : public SureRequest {
 public:
  using SureRequest::SureRequest;
  void Sucess(const Value& value) override { OnSuccessCallback(AnswerAs<bool>::From(value)); }
};
