#pragma once

#include "net/Request.h"

// A request of which one callback always runs: when nobody will ever answer, it fails with the code 0.
class SureRequest : public Request {
 public:
  using Request::Request;
  void Abandon() override { Request::Fail(0, ""); }
};
