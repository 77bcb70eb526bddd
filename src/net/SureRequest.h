#pragma once

#include "net/Request.h"

// A request that always calls one of its callbacks. When no answer will come, it fails with the code 0.
class SureRequest : public Request {
 public:
  using Request::Request;
  void Abandon() override { Request::Fail(0, ""); }
};
